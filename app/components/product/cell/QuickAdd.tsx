import { type RefObject, useEffect, useState } from 'react';
import { AddToCart } from '../../cart/controls/AddToCart';
import type { AddToCartProps } from '../../cart/controls/useCartButton';
import './QuickAdd.css';
import { texts } from './texts';

interface QuickAddProps extends AddToCartProps {
  /** A press beside it closes the controls. */
  cell: RefObject<Element | null>;
}

/** A small cart button over a cell; the controls for more open over the whole cell. */
export function QuickAdd({ cell, ...button }: QuickAddProps) {
  const [isOpen, setOpen] = useState(false);
  const { id } = button.product;
  const close = () => setOpen(false);

  useEffect(() => {
    if (!isOpen) return;
    const focus = setTimeout(() => document.getElementById(`add-to-cart-modify-add-button-${id}`)?.focus(), 10);
    const closeBeside = ({ target }: MouseEvent) => {
      if (!cell.current?.contains(target as Node)) setOpen(false);
    };
    document.addEventListener('click', closeBeside);
    return () => {
      clearTimeout(focus);
      document.removeEventListener('click', closeBeside);
    };
  }, [cell, id, isOpen]);

  return (
    <>
      {/* The press that opens the controls has ended by the next turn. */}
      <div className="quick-add-trigger">
        <AddToCart {...button} buttonType="trigger" triggerCallback={() => void setTimeout(() => setOpen(true))} />
      </div>
      {isOpen && (
        <div className="quick-add">
          <button type="button" tabIndex={-1} aria-label={texts.close} onClick={close} />
          <AddToCart {...button} buttonType="modify" removeCallback={close} />
        </div>
      )}
    </>
  );
}
