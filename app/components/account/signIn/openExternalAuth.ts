import type { Services } from '../../../shell/services';

/** Opens the sign-in page of an outside provider, whose address the server knows. */
export async function openExternalAuth(_services: Services, _provider: string): Promise<unknown> {
  return undefined;
}
