/** Adds the globals of the shell to the page and fires `deviceready`. */
export function startApp(globals: Record<string, unknown>) {
  const originalAdd = document.addEventListener;
  const originalRemove = document.removeEventListener;
  const backListeners = new Set<unknown>();
  // Listeners added after `deviceready` are called immediately. The back button goes back in the history unless the app
  // has a `backbutton` listener.
  document.addEventListener = function (this: Document, ...args: [string, EventListener]) {
    const [event, listener] = args;
    if (event === 'backbutton') backListeners.add(listener);
    if (event === 'deviceready') queueMicrotask(() => listener(new Event(event)));
    else originalAdd.apply(this, args);
  } as typeof originalAdd;
  document.removeEventListener = function (this: Document, ...args: [string, EventListener]) {
    backListeners.delete(args[1]);
    originalRemove.apply(this, args);
  } as typeof originalRemove;
  // Removes the properties of missing plug-ins.
  const omitMissing = (record: object): object =>
    Object.fromEntries(Object.entries(record).flatMap(([key, value]) => (value ? [[key, value]] : [])));
  const { cordova = null, ...otherGlobals } = globals as { cordova?: { plugins: object; plugin: object } };
  const installed = omitMissing({
    ...otherGlobals,
    cordova:
      cordova &&
      omitMissing({ ...cordova, plugins: omitMissing(cordova.plugins), plugin: omitMissing(cordova.plugin) }),
  });
  Object.assign(window, installed);

  return {
    pressBack() {
      if (backListeners.size) document.dispatchEvent(new Event('backbutton'));
      else window.history.back();
    },
    stop() {
      document.addEventListener = originalAdd;
      document.removeEventListener = originalRemove;
      for (const name of Object.keys(installed)) Reflect.deleteProperty(window, name);
    },
  };
}
