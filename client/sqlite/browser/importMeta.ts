// Metro looks up `import.meta` here and fills it for pages only. It must stand before SQLite is loaded.
const scope = globalThis as { __ExpoImportMetaRegistry?: { url: string } }
scope.__ExpoImportMetaRegistry ??= { url: location.href }
