/*
 * Shows the loyalty card as a full-screen dialog on phones and swaps in one other section at a
 * time. `section` holds the choice: buttons on the card view set it, and closing a section resets
 * it to 'card'. Without a card, the section for managing cards takes the place of the card view.
 * The hooks run before the early returns, so their order stays the same whichever section is
 * rendered.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef, useState } from 'react';
import { useCloseOnBack } from '../../../shared/hooks/closing';
import { useTrapFocus } from '../../../shared/hooks/focus';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogButtons, DialogHeader } from '../../../shared/kit/Dialog';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { Notice } from '../../account/Notice';
import { useFullBrightness } from '../card/useFullBrightness';
import { LoyaltyTransactions } from '../transactions/LoyaltyTransactions';
import { AddCard, EditCards } from './CardForms';
import { ContinuityOffers } from './ContinuityOffers';
import { PrimaryCard, PromoCodeNotice } from './pageParts';
import { texts } from './texts';
import { useCardChanges } from './useCardChanges';

/**
 * 'card' is the base view; the other three cover it and lead back to it.
 */
type SectionName = 'card' | 'manage' | 'offers' | 'history';

/** Full-screen loyalty card for use in the store. Other sections replace it until they are closed. */
export const PhoneLoyaltyPage = observer(function PhoneLoyaltyPage() {
  const { config, lang, userService, utilService } = useServices();
  const [section, setSection] = useState<SectionName>('card');
  // Stays true after the first return. The card view then focuses its first section button instead
  // of the close button.
  const [isReturned, setReturned] = useState(false);
  const changes = useCardChanges();
  const card = userService.getPrimaryLoyaltyCard();
  const isCovered = section !== 'card';
  useFullBrightness(isCovered);
  useCloseOnBack(isCovered, returnToCard);

  // Drops the notice as well, so the result of a change made in the closed section does not show
  // up again above the card.
  function returnToCard() {
    changes.clearNotice();
    setReturned(true);
    setSection('card');
  }

  const { aria, loyaltyCard, loyaltyCardInfo, loyaltySubHeader, myRewards, transactionHistory } = texts;
  const manageRewards = lang.templateAsString(texts.manageRewards, { loyaltyCardName: loyaltyCard });
  // Without a card there is no card view to return to, so closing leaves the page.
  const closeProps = { closeLabel: aria.hideSection, onClose: card ? returnToCard : () => utilService.goBack() };
  const notice = changes.notice && <Notice type={changes.notice.type}>{changes.notice.text}</Notice>;
  const subHeader = loyaltySubHeader && (
    <div>
      <Markup html={loyaltySubHeader} />
    </div>
  );

  // The sections have different keys, so React mounts a new `Section` on each switch and the focus
  // trap starts afresh. Without keys it would reuse the old element, because type and position are
  // the same.
  if (section === 'offers')
    return (
      <Section key={section} title={myRewards} {...closeProps}>
        {subHeader}
        <ContinuityOffers />
      </Section>
    );
  if (section === 'history')
    return (
      <Section key={section} title={transactionHistory} {...closeProps}>
        <LoyaltyTransactions />
      </Section>
    );
  // A shopper without a card gets here even though `section` is still 'card', hence the fixed key.
  // As soon as a first card is added, the card view follows without a further step, which is why
  // that view renders the notice too.
  if (section === 'manage' || !card)
    return (
      <Section key="manage" title={card ? manageRewards : loyaltyCard} {...closeProps}>
        {subHeader}
        <PromoCodeNotice />
        {!card && (
          <div>
            <Markup html={loyaltyCardInfo} />
          </div>
        )}
        <AddCard changes={changes} />
        <EditCards changes={changes} />
        {notice}
      </Section>
    );
  // Each entry pairs a config switch with the section it permits and the label of its button; the
  // order here is the order of the buttons.
  const sections: [isThere: boolean, SectionName, label: string][] = [
    [config.enableContinuityOffers, 'offers', myRewards],
    [config.loyalty.enableLoyaltyNumberEditing, 'manage', manageRewards],
    [!config.disableLoyaltyTransactionHistory, 'history', transactionHistory],
  ];
  const open = sections.filter(([isThere]) => isThere);
  return (
    <Section
      key={section}
      title={loyaltyCard}
      closeLabel={aria.modalClose}
      onClose={() => utilService.goBack()}
      first={isReturned ? '.kit-window-buttons button' : undefined}
      buttons={open.map(([, name, label]) => (
        <Button key={name} variant="outline" onClick={() => setSection(name)}>
          {label}
        </Button>
      ))}
    >
      <PromoCodeNotice />
      {notice}
      <PrimaryCard card={card} />
    </Section>
  );
});

interface SectionProps {
  title: string;
  closeLabel: string;
  onClose: () => void;
  /** Selector of the initially focused element. Default: the close button. */
  first?: string;
  /**
   * Undefined or an empty list leaves out the whole button row, as happens when config permits
   * none of the sections.
   */
  buttons?: readonly ReactNode[];
  children: ReactNode;
}

function Section({ title, closeLabel, onClose, first, buttons, children }: SectionProps) {
  const section = useRef<HTMLDivElement>(null);
  // The trap is on for as long as the section is mounted; `first` chooses where the focus starts.
  useTrapFocus(section, true, first);
  return (
    <div ref={section} className="loyalty-section" role="dialog" aria-modal="true" aria-label={title}>
      <DialogHeader closeLabel={closeLabel} onClose={onClose}>
        {title}
      </DialogHeader>
      <DialogBody>{children}</DialogBody>
      {buttons?.length ? <DialogButtons>{buttons}</DialogButtons> : null}
    </div>
  );
}
