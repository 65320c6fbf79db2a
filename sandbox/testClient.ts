import { createSandbox } from './server';

type Sandbox = ReturnType<typeof createSandbox>;

/** Returns a function that sends API requests as the given shopper. */
export function testClient(
  shopper: Parameters<Sandbox['newShopper']>[0] = {},
  sandbox = createSandbox(),
  headers: Record<string, string> = {},
) {
  const token = sandbox.newShopper(shopper);
  // biome-ignore lint/suspicious/noExplicitAny: the expected reply depends on the test
  return async (method: string, path: string, body?: object): Promise<any> => {
    const request = new Request(`http://localhost:3000/api/v2${path}`, {
      method,
      headers: { ...headers, Authorization: `Bearer ${token}` },
      body: body && JSON.stringify(body),
    });
    return (await sandbox.fetch(request)).json();
  };
}
