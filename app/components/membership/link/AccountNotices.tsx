/*
 * Renders the profile notices about the Trellisco account through one shared frame with a heading,
 * free content and the logo. The caller decides which notice to show and what a click on the
 * import button does.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentProps, ReactNode } from 'react';
import { Button } from '../../../shared/kit/Button';
import './link.css';
import { TrelliscoLogo } from './TrelliscoLogo';
import { texts } from './texts';

interface AccountNoticeProps extends ComponentProps<'div'> {
  heading: string;
  children: ReactNode;
}

/**
 * className stands after the spread, so one passed by the caller is overridden, while other div
 * attributes such as id or role get through.
 */
const AccountNotice = ({ heading, children, ...box }: AccountNoticeProps) => (
  <div {...box} className="account-notice">
    <div>
      <strong>{heading}</strong>
      {children}
    </div>
    <TrelliscoLogo width={86} />
  </div>
);

/** Profile notice: a Trellisco account is linked. */
export const AccountLinkedNotice = observer((box: ComponentProps<'div'>) => (
  <AccountNotice {...box} heading={texts.tlImportAccount.linkedTitle}>
    <small>{texts.tlImportAccount.accountLinked}</small>
  </AccountNotice>
));

/** Profile notice: offers the account import. */
export const AccountImportNotice = observer(({ onImportClick }: { onImportClick: () => void }) => (
  <AccountNotice heading={texts.tlImportAccount.title}>
    <small>{texts.tlImportAccount.intro}</small>
    <Button size="small" variant="outline" onClick={onImportClick}>
      {texts.tlImportAccount.importAccount}
    </Button>
  </AccountNotice>
));
