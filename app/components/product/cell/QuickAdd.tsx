import { observer } from 'mobx-react-lite';
import { type KeyboardEvent, type RefObject, useEffect, useId, useRef, useState } from 'react';
import { useCloseOnFocusLeave, useCloseOnOutsideClick } from '../../../shared/hooks/closing';
import { AddToCart } from '../../cart/controls/AddToCart';
import type { AddToCartProps } from '../../cart/controls/useCartButton';
import './QuickAdd.css';
import { texts } from './texts';

interface QuickAddProps extends AddToCartProps {
  /** The controls close when a click or the focus is outside of this element. */
  cell: RefObject<Element | null>;
}

const INCREMENT_BUTTON = '[id^="add-to-cart-modify-add-button-"]';

/** A small cart button that opens the quantity controls over the whole cell. */
export const QuickAdd = observer(function QuickAdd({ cell, ...button }: QuickAddProps) {
  const [isOpen, setOpen] = useState(false);
  const id = useId();
  const trigger = useRef<HTMLDivElement>(null);
  const controls = useRef<HTMLDivElement>(null);
  useCloseOnOutsideClick(isOpen, setOpen, cell);
  useCloseOnFocusLeave(isOpen, setOpen, cell);
  useEffect(() => {
    // The increment button, or the weight selector.
    if (isOpen) controls.current?.querySelector<HTMLElement>(`${INCREMENT_BUTTON}, select`)?.focus();
  }, [isOpen]);

  function close() {
    if (controls.current?.contains(document.activeElement)) trigger.current?.querySelector('button')?.focus();
    setOpen(false);
  }

  function handleKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Escape') return;
    // The cell may be in a dialog, which stays open.
    event.stopPropagation();
    close();
  }

  return (
    <>
      <div ref={trigger} className="quick-add-trigger">
        <AddToCart
          {...button}
          buttonType="trigger"
          triggerCallback={() => setOpen(true)}
          openControlsId={isOpen ? id : undefined}
        />
      </div>
      {isOpen && (
        // biome-ignore lint/a11y/noStaticElementInteractions: handles key presses that bubble from the controls
        <div ref={controls} id={id} className="quick-add" onKeyDown={handleKeyDown}>
          <button type="button" tabIndex={-1} aria-label={texts.close} onClick={close} />
          <AddToCart {...button} buttonType="modify" removeCallback={close} />
        </div>
      )}
    </>
  );
});
