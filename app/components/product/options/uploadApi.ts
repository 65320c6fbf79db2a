import type { Services } from '../../../shell/services';

interface UploadedFile {
  url: string;
  name: string;
  id: number;
}

/** Without a timeout, because large files take long on slow connections. */
export const sendFile = ({ http }: Services, body: FormData) =>
  http.request<UploadedFile>('POST', ['upload'], { body, needs: 'url', quiet: true, timeout: 0 });
