/*
 * Shows the profile form together with the notices around it, and handles the two actions that
 * don't belong to the form's own save. Disconnecting an external account asks for confirmation and
 * then updates only `social_accounts`. An import starts with an external login, and its outcome
 * comes back through `legacyStorage`, from which it is taken when this page mounts.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { getFormError } from '../../../shared/forms/errorText';
import { Alert } from '../../../shared/kit/Alert';
import { SimpleErrorBoundary } from '../../../shared/modals/ErrorBoundary';
import type { SocialAccount } from '../../../shared/records/user';
import { type Services, useServices } from '../../../shell/services';
import { AccountImportNotice, AccountLinkedNotice } from '../../membership/link/AccountNotices';
import { SOCIAL_SIGN_ON_PROVIDERS } from '../login/providers';
import { SocialSignOnService } from '../login/socialSignOnService';
import { Notice } from '../Notice';
import { ProfileForm } from './ProfileForm';
import './ProfilePage.css';
import { texts } from './texts';

/** Personal data, and the import of a Trellisco account. */
export const ProfilePage = observer(function ProfilePage() {
  const services = useServices();
  const { auth, config, confirmationModal } = services;
  // The function runs on mount, not on later renders, which would find the storage already
  // emptied. Each later result replaces the whole object, so a success also clears an older error.
  const [{ message, error }, setResult] = useState(() => takeImportResult(services));

  /** Compares the signature, too: there may be another, disconnected account of the same provider. */
  async function disconnectSocial({ provider, signature }: SocialAccount) {
    const { areYouSure, cancel, disconnect } = texts;
    const { socialAccountDisconnectConfirmText: confirmation, socialAccountDisconnectDescriptionText: description } =
      texts;
    const isConfirmed = await confirmationModal.open({
      title: areYouSure,
      message: `${confirmation}<br>${description}`,
      confirm: disconnect,
      cancel,
    });
    const isSelected = (account: SocialAccount) => account.provider === provider && account.signature === signature;
    // Read after the confirmation, because the list may change while the dialog is open. If the
    // account is gone by then, nothing is sent.
    const accounts = auth.user?.social_accounts ?? [];
    if (!isConfirmed || !accounts.some(isSelected)) return;
    // The request holds the complete list. With two accounts, the selected one is sent with
    // `status: false` and the other one unchanged.
    const social_accounts = accounts.map((account) => (isSelected(account) ? { ...account, status: false } : account));
    try {
      await auth.updateProfile({ social_accounts });
      setResult({ message: texts.accountDisconnected });
    } catch (reason) {
      setResult({ error: getFormError(services, reason) });
    }
  }

  // Matters only for users with a `tl_user_id` while the config allows imports: they see either
  // that the account is linked or the offer to import it.
  const isImported = auth.user?.tl_imported;
  return (
    <div className="profile-page">
      <Notice type="error">{error}</Notice>
      <Notice type="success">{message}</Notice>
      {config.tlImportAccount && auth.user?.tl_user_id && (
        <aside>
          {isImported ? <AccountLinkedNotice /> : <AccountImportNotice onImportClick={() => importAccount(services)} />}
        </aside>
      )}
      <SimpleErrorBoundary fallback={<Notice type="error">{texts.profileValidation.error}</Notice>}>
        <ProfileForm disconnectSocial={(account) => void disconnectSocial(account)} />
      </SimpleErrorBoundary>
      {config.env.mode === 'dev' && (
        <Alert type="warning">
          <strong>{texts.deployInformation}</strong>
          <div>
            {texts.deployVersion} {config.version}
          </div>
          <div>
            {texts.deployDate} {config.timestamp}
          </div>
        </Alert>
      )}
    </div>
  );
});

/** Returns the result of an account import once. */
function takeImportResult({ legacyStorage }: Services): { message?: string; error?: string } {
  // Removes the text right after reading it, so a later visit doesn't show it again. A missing key
  // gives `undefined`, which leaves the notice without content.
  const take = (key: string) => {
    const text = legacyStorage.getItem<string>(key) ?? undefined;
    legacyStorage.removeItem(key);
    return text;
  };
  return { message: take('postImportMessage'), error: take('postImportError') };
}

/** Opens the login of Trellisco. The result is shown on this page afterwards. */
function importAccount({ analytics, errorInspector, get, legacyStorage }: Services) {
  // Written before the login starts, so the flag is already stored when the shopper comes back.
  legacyStorage.setItem('ignorePostImportModal', true);
  analytics.logSegmentEvent('user.trigger_tl_account_import', { source: 'profile' });
  // The click handler doesn't wait for this promise, so a rejection has to be handled here.
  get(SocialSignOnService)
    .handleSocialSignOn(SOCIAL_SIGN_ON_PROVIDERS.TRELLISCO_LINK)
    .catch((failure) => errorInspector.showError(failure));
}
