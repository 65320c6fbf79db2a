import type { Services } from '../../../shell/services';
import { sendFile } from './uploadApi';

/** State of an upload. An empty object if no file was chosen. */
export type Upload =
  | { success?: undefined; isSending?: true }
  | { success: false; invalidLang: 'generic' | 'type' | 'size' }
  | {
      success: true;
      /** Data URL, for the preview. */
      src: string;
      /** Media type. */
      type: string;
      url: string;
      name: string;
      id: number;
    };

/** Uploads a file for a configurable product. Never rejects. */
export async function uploadFile(file: File, services: Services): Promise<Upload> {
  const { size, types } = services.config.imageUploadRestrictions;
  if (!types.includes(file.type)) return { success: false, invalidLang: 'type' };
  if (file.size >= size) return { success: false, invalidLang: 'size' };
  const body = new FormData();
  body.append('file', file);
  body.append('polytype', 'configurable_product');
  try {
    const [src, reply] = await Promise.all([readAsDataUrl(file), sendFile(services, body)]);
    return { success: true, src, type: file.type, url: reply.url, name: reply.name, id: reply.id };
  } catch {
    return { success: false, invalidLang: 'generic' };
  }
}

const readAsDataUrl = (file: File) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(file);
  });
