import type { Id } from '../../shared/records/common';
import type { Services } from '../../shell/services';

interface UserSession {
  id: Id;
  session_token?: string;
}

export interface UserSessionRequest {
  binary: 'web-ecom' | 'mobile-ecom';
  binary_version: string;
  is_retina: false;
  os_version: string;
  /** With two significant digits: "1.0", "2.6". */
  pixel_density: string;
  push_token: '';
  screen_height: number;
  screen_width: number;
}

export const userSessionApi = ({ http }: Services) => ({
  /** Resumes the session of the stored token. An empty `token` creates a new one. */
  create: (body: UserSessionRequest, token?: string) =>
    http.request<UserSession>('POST', ['user_sessions'], { body, token, needs: 'id', quiet: true }),
  /** Registers the device for push messages. */
  addDevice: (device: { channel_id: string; device_type: string }) =>
    http.request('PUT', ['user_sessions'], { body: { device }, quiet: true }),
});
