import { observer } from 'mobx-react-lite';
import { type RefObject, useEffect, useRef, useState } from 'react';
import { AddToCart } from '../../cart/controls/AddToCart';
import type { AddToCartProps } from '../../cart/controls/useCartButton';
import './QuickAdd.css';
import { texts } from './texts';

interface QuickAddProps extends AddToCartProps {
  /** A click outside of this element closes the controls. */
  cell: RefObject<Element | null>;
}

const INCREMENT_BUTTON = '[id^="add-to-cart-modify-add-button-"]';

/** A small cart button that opens the quantity controls over the whole cell. */
export const QuickAdd = observer(function QuickAdd({ cell, ...button }: QuickAddProps) {
  const [isOpen, setOpen] = useState(false);
  const trigger = useRef<HTMLDivElement>(null);
  const controls = useRef<HTMLDivElement>(null);

  function close() {
    if (controls.current?.contains(document.activeElement)) trigger.current?.querySelector('button')?.focus();
    setOpen(false);
  }

  useEffect(() => {
    if (!isOpen) return;
    // The increment button, or the weight selector.
    const focus = setTimeout(
      () => controls.current?.querySelector<HTMLElement>(`${INCREMENT_BUTTON}, select`)?.focus(),
      10,
    );
    const closeOnOutsideClick = ({ target }: MouseEvent) => {
      if (!cell.current?.contains(target as Node)) setOpen(false);
    };
    document.addEventListener('click', closeOnOutsideClick);
    return () => {
      clearTimeout(focus);
      document.removeEventListener('click', closeOnOutsideClick);
    };
  }, [cell, isOpen]);

  return (
    <>
      {/* Opened in a later task: otherwise the same click event would reach `closeOnOutsideClick`. */}
      <div ref={trigger} className="quick-add-trigger">
        <AddToCart {...button} buttonType="trigger" triggerCallback={() => void setTimeout(() => setOpen(true))} />
      </div>
      {isOpen && (
        <div ref={controls} className="quick-add">
          <button type="button" tabIndex={-1} aria-label={texts.close} onClick={close} />
          <AddToCart {...button} buttonType="modify" removeCallback={close} />
        </div>
      )}
    </>
  );
});
