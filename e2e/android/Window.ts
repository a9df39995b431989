import type { NativeFunction } from './ScriptEngine'

type Props = Record<string, unknown>

/** A part of the screen as React Native hands it over. A change makes a new one in its place. */
export class View {
  constructor(
    readonly kind: string,
    readonly props: Props,
    /** Where its events go. */
    readonly target: unknown,
    readonly children: View[] = [],
  ) {}

  changed(props: Props, children: View[] = []): View {
    return new View(this.kind, { ...this.props, ...props }, this.target, children)
  }

  /** This view and all in it, but for what a screen reader passes over. */
  get shown(): View[] {
    const { importantForAccessibility, display } = this.props
    if (importantForAccessibility === 'no-hide-descendants' || display === 'none') return []
    return [this, ...this.children.flatMap(child => child.shown)]
  }

  /** Without the icons, which are letters of a font of their own. */
  get text(): string {
    if (this.kind === 'RCTRawText') return String(this.props.text).replace(/\p{Co}/gu, '')
    return this.children.map(({ text }) => text).join('')
  }

  get role(): unknown {
    if (this.kind === 'AndroidTextInput') return 'textbox'
    return this.props.role ?? this.props.accessibilityRole
  }

  get name(): string {
    return String(this.props.accessibilityLabel ?? this.text)
  }

  get isDisabled(): boolean {
    const { accessibilityState } = this.props as { accessibilityState?: { disabled?: boolean } }
    return accessibilityState?.disabled === true
  }
}

/** The window of the application. React Native fills it through the manager. */
export class Window {
  private content: View[] = []
  private send: NativeFunction = () => {}
  /** Where the field that the keyboard is open for gets its events. */
  private typesInto: unknown

  get views(): View[] {
    return this.content.flatMap(view => view.shown)
  }

  /** Whether the keyboard is open for a field that lies under something. */
  get typesUnderCover(): boolean {
    const isField = ({ target }: View) => target === this.typesInto
    const holdsField = (view: View): boolean => isField(view) || view.children.some(holdsField)
    return this.content.some(holdsField) && !this.views.some(isField)
  }

  type(field: View, text: string) {
    this.typesInto = field.target
    this.fire(field, 'topFocus')
    this.fire(field, 'topChange', { text, eventCount: 1 })
  }

  fire({ target }: View, event: string, payload: Props = {}) {
    this.send(target, event, payload)
  }

  /** Draws a finger over a view, which learns its size first: nothing is laid out here before. */
  draw(view: View, path: readonly { x: number; y: number }[]) {
    this.fire(view, 'topLayout', { layout: { x: 0, y: 0, width: 680, height: 300 } })
    for (const [index, { x, y }] of path.entries()) {
      const touch = { identifier: 0, locationX: x, locationY: y, pageX: x, pageY: y, timestamp: index }
      this.fire(view, index === 0 ? 'topTouchStart' : 'topTouchMove', { touches: [touch], changedTouches: [touch] })
      if (index === path.length - 1) this.fire(view, 'topTouchEnd', { touches: [], changedTouches: [touch] })
    }
  }

  readonly uiManager = {
    createNode: (_tag: number, kind: string, _root: number, props: Props, target: unknown) =>
      new View(kind, { ...props }, target),
    cloneNodeWithNewChildren: (view: View) => view.changed({}),
    cloneNodeWithNewProps: (view: View, props: Props) => view.changed(props, view.children),
    cloneNodeWithNewChildrenAndProps: (view: View, props: Props) => view.changed(props),
    appendChild: (parent: View, child: View) => {
      parent.children.push(child)
      return parent
    },
    createChildSet: () => new View('Root', {}, undefined),
    appendChildToSet: ({ children }: View, child: View) => void children.push(child),
    completeRoot: (_root: number, { children }: View) => {
      this.content = children
    },
    registerEventHandler: (send: NativeFunction) => {
      this.send = send
    },
    dispatchCommand: ({ target }: View, command: string) => {
      if (command === 'blur' && target === this.typesInto) this.typesInto = undefined
    },
    // React Native asks for a field that had the focus when it went.
    findShadowNodeByTag_DEPRECATED: () => null,
    setIsJSResponder() {},
    sendAccessibilityEvent() {},
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 0x20000000,
    unstable_getCurrentEventPriority: () => 32,
  }
}
