/*
 * Declares the properties with which `askToSignIn` opens this window; the component renders
 * nothing.
 */
import type { ExternalLogin } from '../../../platform/session/authApi';
import type { WindowProps } from '../../../shared/modals/modals';
import type { LoginView } from './registrationService';

export interface RegistrationWindowProps extends WindowProps {
  /**
   * `askToSignIn` also derives the keyboard and backdrop behaviour from it.
   */
  disableClose: boolean;
  singleView?: LoginView;
  error?: string;
  socialSignOnData?: ExternalLogin;
  subscriptionCode?: string;
}

export function RegistrationWindow(_props: RegistrationWindowProps) {
  return null;
}
