import type { ExternalLogin } from '../../../platform/session/authApi';
import type { WindowProps } from '../../../shared/modals/modals';

export function LinkAccountWindow(_props: { login: ExternalLogin } & WindowProps<{ linked: boolean }>) {
  return null;
}
