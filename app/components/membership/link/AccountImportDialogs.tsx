/*
 * Holds the dialogs of the account import: the offer, and the success and error results that
 * AccountImport opens after the sign-on. The offer ends either in cancel, which logs the skip and
 * closes, or in startImport, which hands over to the social sign-on service. The opt-out checkbox
 * is local state until one of the two body buttons stores it.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { DialogBody, DialogHeader } from '../../../shared/kit/Dialog';
import { Markup } from '../../../shared/markup/Markup';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { SOCIAL_SIGN_ON_PROVIDERS } from '../../account/login/providers';
import { SocialSignOnService } from '../../account/login/socialSignOnService';
import { texts as timeslotTexts } from '../../context/timeslots/texts';
import { AccountImport } from './accountImport';
import './link.css';
import { TrelliscoLogo } from './TrelliscoLogo';
import { texts } from './texts';

/** Offers to import the shopper's Trellisco account. */
export const AccountImportModal = observer(function AccountImportModal({ close }: DialogProps) {
  const { analytics, errorInspector, get } = useServices();
  const [importOptOut, setOptOut] = useState(false);
  const [isStarting, setStarting] = useState(false);
  const { dontAskMeAgain, featureList, importAccount, intro, listTitle, outro, title } = texts.tlImportAccount;
  // Sends a request only if the box is ticked. It isn't awaited and AccountImport swallows its
  // failure, so neither closing nor importing waits for it.
  const storeOptOut = () => importOptOut && get(AccountImport).updateUserTlOptOut();

  // The flag tells the skip button from the header's close control. With the box ticked, skipping
  // logs tl_account_opt_out: true and stores the opt-out; closing by the header logs
  // modal_dismissed: true and drops the tick, so the offer can appear again.
  function cancel(skippedButtonClicked: boolean) {
    analytics.logSegmentEvent(
      'user.skip_tl_account_import',
      skippedButtonClicked ? { tl_account_opt_out: importOptOut, modal_dismissed: false } : { modal_dismissed: true },
    );
    if (skippedButtonClicked) storeOptOut();
    close();
  }

  // Stores the opt-out and logs the event before the sign-on begins. The dialog isn't closed here:
  // if the sign-on fails, the error is shown and the button stops loading, so the shopper can try
  // again.
  function startImport() {
    storeOptOut();
    analytics.logSegmentEvent('user.trigger_tl_account_import', {
      source: 'post-registration',
      tl_account_opt_out: importOptOut,
    });
    setStarting(true);
    get(SocialSignOnService)
      .handleSocialSignOn(SOCIAL_SIGN_ON_PROVIDERS.TRELLISCO_LINK)
      .catch((failure) => errorInspector.showError(failure))
      .finally(() => setStarting(false));
  }

  return (
    <>
      <DialogHeader onClose={() => cancel(false)}>{title}</DialogHeader>
      <DialogBody className="account-link">
        <TrelliscoLogo width={134} />
        <p>{intro}</p>
        <div>
          <p id="account-import-features">{listTitle}</p>
          <ul aria-labelledby="account-import-features">
            {featureList.map((feature) => (
              <li key={feature}>{feature}</li>
            ))}
          </ul>
        </div>
        <p>{outro}</p>
        <Checkbox
          labelText={dontAskMeAgain}
          checked={importOptOut}
          onChange={({ target }) => setOptOut(target.checked)}
        />
        <Button fullWidth loading={isStarting} onClick={startImport}>
          {importAccount}
        </Button>
        <Button variant="link" fullWidth onClick={() => cancel(true)}>
          {timeslotTexts.skipForNow}
        </Button>
      </DialogBody>
    </>
  );
});

/**
 * Opened once the accounts are linked, while the import itself may still be in progress. The
 * header gets no onClose, so the button is this dialog's own way to close.
 */
export const AccountImportSuccessModal = observer(function AccountImportSuccessModal({ close }: DialogProps) {
  const { success, title } = texts.tlImportAccount;
  return (
    <>
      <DialogHeader>{title}</DialogHeader>
      <DialogBody className="account-link">
        <Alert type="success">{success.inProgress}</Alert>
        <p>
          <Markup html={`${success.pleaseWait} ${success.seeAccount}`} />
        </p>
        <Button fullWidth onClick={() => close()}>
          {texts.startShopping}
        </Button>
      </DialogBody>
    </>
  );
});

/**
 * The first button only navigates to the profile and relies on the page change to take the dialog
 * down; the second closes it and stays on the page.
 */
export const AccountImportErrorModal = observer(function AccountImportErrorModal({ close }: DialogProps) {
  const { stateService } = useServices().router;
  const { error, title } = texts.tlImportAccount;
  return (
    <>
      <DialogHeader>{title}</DialogHeader>
      <DialogBody className="account-link">
        <Alert type="error">{error.failed}</Alert>
        <p>{error.tryAgain}</p>
        <Button fullWidth onClick={() => void stateService.go('main.account.profile')}>
          {error.goToAccount}
        </Button>
        <Button variant="link" fullWidth onClick={() => close()}>
          {texts.close}
        </Button>
      </DialogBody>
    </>
  );
});
