/** Lets the parts of a page listen to one of its moments. They run in the order they were added. */
export function createHook<Args extends unknown[] = []>() {
  const listeners: ((...args: Args) => unknown)[] = []
  return {
    on: (listener: (...args: Args) => unknown) => void listeners.push(listener),
    /** Calls every listener at once; settles when all that they started is over. */
    run: (...args: Args) => Promise.all(listeners.map((listener) => listener(...args))),
  }
}
