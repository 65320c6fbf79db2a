import { createSandbox } from './server';

type Sandbox = ReturnType<typeof createSandbox>;

/** A shopper who asks the server directly. */
export function testClient(shopper: Parameters<Sandbox['newShopper']>[0] = {}, sandbox = createSandbox()) {
  const token = sandbox.newShopper(shopper);
  // biome-ignore lint/suspicious/noExplicitAny: a test says by what it expects which reply it is
  return async (method: string, path: string, body?: object): Promise<any> => {
    const request = new Request(`http://localhost:3000/api/v2${path}`, {
      method,
      headers: { Authorization: `Bearer ${token}` },
      body: body && JSON.stringify(body),
    });
    return (await sandbox.fetch(request)).json();
  };
}
