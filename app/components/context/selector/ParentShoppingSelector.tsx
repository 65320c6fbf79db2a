import { observer } from 'mobx-react-lite';
import { type ComponentType, useEffect, useRef, useState } from 'react';
import { useCloseOnBack } from '../../../shared/hooks/closing';
import { LoadingFallback, lazyComponent } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { ModeChooser } from './ModeChooser';
import { getBackButton, SelectorHeader } from './SelectorHeader';
import { type SelectorDialogProps, SelectorFrame, type StageProps } from './selectorFrame';
import type { SelectorStage } from './stages';
import './ParentShoppingSelector.css';

const lazyStage = (name: keyof typeof import('./lazyStages')) =>
  lazyComponent<StageProps>(() => import('./lazyStages').then((code) => code[name]), LoadingFallback);

const StoreStage = lazyStage('StoreStage');

/** `shoppingContext` is not lazy, because new shoppers start there. */
const STAGES: Record<SelectorStage, ComponentType<StageProps>> = {
  shoppingContext: ModeChooser,
  // Both use the same component, so that the search is kept when the stage changes.
  storeSelector: StoreStage,
  bannerSelector: StoreStage,
  timeslot: lazyStage('TimeslotStage'),
  confirmation: lazyStage('ConfirmationStage'),
  cartToListMigration: lazyStage('CartListTransfer'),
};

/** Dialog of the shopping selector: a header and the current stage. */
export const ParentShoppingSelector = observer(function ParentShoppingSelector(props: SelectorDialogProps) {
  const services = useServices();
  const [frame] = useState(() => new SelectorFrame(services, props));
  const element = useRef<HTMLDivElement>(null);
  useEffect(() => {
    function closeOnEscape(event: KeyboardEvent) {
      const isCovered = element.current?.closest('[inert]');
      if (event.key !== 'Escape' || event.defaultPrevented || isCovered) return;
      event.preventDefault();
      frame.processModalCloseClick();
    }
    frame.isClosed = false;
    document.addEventListener('keydown', closeOnEscape);
    return () => {
      document.removeEventListener('keydown', closeOnEscape);
      frame.dispose();
    };
  }, [frame]);

  const { shoppingSelectorStage: stage } = frame;
  useCloseOnBack(true, () => {
    const back = stage !== props.shoppingSelectorTarget && getBackButton(services, stage);
    if (!back) frame.processModalCloseClick();
    else if (!frame.isSaving) frame.setShoppingSelectorStage(back.to);
    return !frame.modalOpen;
  });

  const Stage = STAGES[stage];
  // The focused button of the previous stage is gone. Doesn't take the focus from a field that the new stage has
  // focused.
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
      <Stage frame={frame} />
    </div>
  );
});
