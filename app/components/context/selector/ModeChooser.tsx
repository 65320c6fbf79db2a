/*
 * Shows the shopping modes as buttons and hands the picked one to a ModeChoice object, which
 * supplies the list and submits the choice. That object also holds the picked mode and the leaving
 * transition, so the buttons render from its state and keep none themselves. On mount the stage
 * moves the focus and then lets the object apply a mode override.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { retailerImage } from '../../../shared/images/assets';
import { LoadingDots } from '../../../shared/kit/Loading';
import { useServices } from '../../../shell/services';
import { ModeChoice, type ModeEntry } from './modeChoice';
import type { StageProps } from './selectorFrame';
import './ModeChooser.css';
import { texts } from './texts';

/** Stage for the shopping mode. */
export const ModeChooser = observer(function ModeChooser({ frame }: StageProps) {
  const services = useServices();
  const { auth, config, lang, mobileService } = services;
  // Created once per mount, so the picked mode and the transition survive re-renders.
  const [choice] = useState(() => new ModeChoice(services, frame));
  const instructions = useRef<HTMLParagraphElement>(null);
  useEffect(() => {
    // The paragraph isn't rendered on phones, so the ref is empty there and the dialog's own
    // effect focuses its box instead. Elsewhere, screen readers start at the instructions.
    instructions.current?.focus();
    choice.applyModeOverride();
  }, [choice]);

  const { content, title } = config.shoppingSelector.main;
  // A user without a first name gets the logged-out title.
  const userName = auth.user?.first_name;
  const { modes } = choice;
  return (
    <div className="mode-chooser" data-leaving={choice.modalTransition || undefined}>
      {!mobileService.isMobile && <img src={retailerImage('images/shopping-context')} alt="" />}
      <h1>
        {userName ? lang.templateAsString(title.loggedIn, { userName, clientName: texts.clientName }) : title.loggedOut}
      </h1>
      <p>{content}</p>
      {!mobileService.isMobile && (
        <p ref={instructions} tabIndex={-1} className="visually-hidden">
          {texts.chooseShoppingMode}
        </p>
      )}
      <div className="mode-chooser-modes" data-grid={modes.length > 3 || undefined}>
        {modes.map(({ name, classIcons, isActive }) => (
          <ShoppingContextItem
            key={name}
            ctxName={name}
            classIcons={classIcons}
            isActive={isActive}
            showTransition={choice.modalTransition}
            isPicked={choice.picked === name}
            onPick={() => void choice.shoppingContextSubmit(name)}
          />
        ))}
      </div>
    </div>
  );
});

interface ShoppingContextItemProps {
  ctxName: ModeEntry['name'];
  classIcons: string;
  isActive: boolean;
  showTransition: boolean;
  isPicked: boolean;
  onPick: () => void;
}

/**
 * Being active and being picked are separate: isActive marks the button as pressed, while isPicked
 * marks it busy and adds the loading dots.
 */
const ShoppingContextItem = observer(function ShoppingContextItem(props: ShoppingContextItemProps) {
  const { ctxName, classIcons, isActive, showTransition, isPicked, onPick } = props;
  const { title } = useServices().config.shoppingSelector[ctxName];
  const classes = ['li-el', classIcons, 'icon', `${ctxName}-context`];
  if (isActive) classes.push('active');
  if (showTransition) classes.push('modal-transition');
  return (
    <button
      type="button"
      id={`shopping-selector-shop-context-intent-${ctxName}`}
      className={classes.join(' ')}
      aria-busy={isPicked}
      aria-pressed={isActive}
      onClick={onPick}
    >
      {title}
      {isPicked && <LoadingDots />}
    </button>
  );
});
