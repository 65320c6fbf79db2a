import type { Services } from '../../../shell/services';

/** The server signs for a page and for what the box on it calls. Whoever draws the box says when it can't be had. */
export const requestClientSignature = ({ http }: Services, body: { page_url: string; callback: string }) =>
  http.request<{ client_signature: string }>('POST', ['auth', 'client_signature'], {
    body,
    needs: 'client_signature',
    quiet: true,
  });
