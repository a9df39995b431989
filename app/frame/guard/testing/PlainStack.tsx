import {
  createNavigatorFactory,
  type DefaultNavigatorOptions,
  type EventMapBase,
  type ParamListBase,
  type StackNavigationState,
  StackRouter,
  useNavigationBuilder,
} from '@react-navigation/native'

type PlainStackProps = DefaultNavigatorOptions<
  ParamListBase,
  string | undefined,
  StackNavigationState<ParamListBase>,
  object,
  EventMapBase,
  unknown
>

/** The rules of the application's stack without its looks: all screens are mounted, the last one has the focus. */
function PlainStackNavigator(props: PlainStackProps) {
  const { state, descriptors, NavigationContent } = useNavigationBuilder(StackRouter, props)
  return <NavigationContent>{state.routes.map(route => descriptors[route.key]?.render())}</NavigationContent>
}

export const PlainStack = createNavigatorFactory(PlainStackNavigator)()
