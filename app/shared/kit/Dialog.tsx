import { observer } from 'mobx-react-lite';
import { type ComponentProps, type CSSProperties, type ReactNode, useId } from 'react';
import { Button } from './Button';
import './Dialog.css';
import { texts } from './texts';

/** Sticky top bar of a dialog with any content. */
export function DialogBar({ className = '', ...bar }: ComponentProps<'header'>) {
  return <header {...bar} className={`kit-window-bar ${className}`} />;
}

interface DialogHeaderProps {
  /** Text or logo. */
  children: ReactNode;
  onClose?: () => void;
  /** Accessible name of the close button. */
  closeLabel?: string;
  closeId?: string;
  onBack?: () => void;
  /** White text on the brand color. */
  inverse?: boolean;
}

/** Top bar with back button, title and close button. */
export const DialogHeader = observer(function DialogHeader({
  children,
  onClose,
  closeLabel,
  closeId,
  onBack,
  inverse,
}: DialogHeaderProps) {
  return (
    <DialogBar className="kit-window-header" data-inverse={inverse || undefined}>
      {onBack && <Button variant="plain" round iconBefore="icon-back" aria-label={texts.aria.back} onClick={onBack} />}
      <h1>{children}</h1>
      {onClose && (
        <Button
          variant="plain"
          round
          iconBefore="icon-close"
          id={closeId}
          className="close"
          aria-label={closeLabel ?? texts.close}
          onClick={onClose}
        />
      )}
    </DialogBar>
  );
});

export function DialogBody({ className = '', ...body }: ComponentProps<'div'>) {
  return <div id={useId()} {...body} className={`kit-window-body ${className}`} />;
}

export interface DialogButtonsProps {
  children: ReactNode;
  alignment?: CSSProperties['justifyContent'];
  direction?: CSSProperties['flexDirection'];
}

/** Button row at the bottom of a dialog. */
export function DialogButtons({ children, alignment = 'left', direction = 'row' }: DialogButtonsProps) {
  return (
    <div className="kit-window-buttons" style={{ justifyContent: alignment, flexDirection: direction }}>
      {children}
    </div>
  );
}

export function DialogFooter({ className = '', ...footer }: ComponentProps<'footer'>) {
  return <footer {...footer} className={`kit-window-footer ${className}`} />;
}
