import type { Services } from '../../../shell/services';

/** Requests the signature that the reCAPTCHA script requires for this page and callback. The caller shows errors. */
export const requestClientSignature = ({ http }: Services, body: { page_url: string; callback: string }) =>
  http.request<{ client_signature: string }>('POST', ['auth', 'client_signature'], {
    body,
    needs: 'client_signature',
    quiet: true,
  });
