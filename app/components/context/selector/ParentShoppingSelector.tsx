import { observer } from 'mobx-react-lite';
import { type ComponentType, useEffect, useRef, useState } from 'react';
import { lateComponent } from '../../../shared/display/lateComponent';
import { LoadingDots } from '../../../shared/kit/Loading';
import { useServices } from '../../../shell/services';
import { ModeChooser } from './ModeChooser';
import { SelectorHeader } from './SelectorHeader';
import { SelectorFrame, type SelectorWindowProps, type StageProps } from './selectorFrame';
import type { SelectorStage } from './stages';
import './ParentShoppingSelector.css';

const StoreStage = lateComponent(() => import('./StoreStage').then((code) => code.StoreStage));

/** New shoppers are asked in the first one, which comes with the window. */
const STAGES: Record<SelectorStage, ComponentType<StageProps>> = {
  shoppingContext: ModeChooser,
  // They share what the shopper has searched for.
  storeSelector: StoreStage,
  bannerSelector: StoreStage,
  timeslot: lateComponent(() => import('./TimeslotStage').then((code) => code.TimeslotStage)),
  confirmation: lateComponent(() => import('./ConfirmationStage').then((code) => code.ConfirmationStage)),
  cartToListMigration: lateComponent(() =>
    import('../../lists/saved/CartListTransfer').then((code) => code.CartListTransfer),
  ),
};

/** The window of the selector: one stage after the other under one header. */
export const ParentShoppingSelector = observer(function ParentShoppingSelector(props: SelectorWindowProps) {
  const services = useServices();
  const [frame] = useState(() => new SelectorFrame(services, props));
  const element = useRef<HTMLDivElement>(null);
  useEffect(() => {
    function closeByKey(event: KeyboardEvent) {
      const isCovered = element.current?.closest('[inert]');
      if (event.key !== 'Escape' || event.defaultPrevented || isCovered) return;
      event.preventDefault();
      frame.processModalCloseClick();
    }
    frame.hasEnded = false;
    document.addEventListener('keydown', closeByKey);
    return () => {
      document.removeEventListener('keydown', closeByKey);
      frame.end();
    };
  }, [frame]);

  const { shoppingSelectorStage: stage } = frame;
  const Stage = STAGES[stage];
  // Those of the first stage are there from the start.
  const [hasAllTexts, setHasAllTexts] = useState(stage !== 'shoppingContext');
  const isReady = hasAllTexts || stage === 'shoppingContext';
  useEffect(() => {
    if (isReady) return;
    services.clientConfigService
      .fetchLateConfig()
      .catch(() => {})
      .finally(() => setHasAllTexts(true));
  }, [isReady, services]);
  // What was pressed went with its stage. One that wants the focus for its own has taken it.
  useEffect(() => {
    const box = element.current;
    if (stage && !box?.contains(document.activeElement)) box?.focus();
  }, [stage]);
  return (
    <div
      ref={element}
      tabIndex={-1}
      className={`shopping-selector ${frame.triggerInputShake ? 'has-error' : ''}`}
      data-stage={stage}
      data-closing={!frame.modalOpen || undefined}
    >
      <SelectorHeader frame={frame} />
      {isReady ? <Stage frame={frame} /> : <LoadingDots />}
    </div>
  );
});
