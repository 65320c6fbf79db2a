import { observer } from 'mobx-react-lite';
import { type ComponentProps, type CSSProperties, type ReactNode, useId } from 'react';
import { Button } from './Button';
import './Dialog.css';
import { texts } from './texts';

/** The top of a window, of whatever stands in it. It stays in sight while the body scrolls. */
export function DialogBar({ className = '', ...bar }: ComponentProps<'header'>) {
  return <header {...bar} className={`kit-window-bar ${className}`} />;
}

interface WindowHeaderProps {
  /** A text, or a logo. */
  children: ReactNode;
  onClose?: () => void;
  /** What screen readers call the close button. */
  closeLabel?: string;
  closeId?: string;
  onBack?: () => void;
  /** White on the brand's colour. */
  inverse?: boolean;
}

/** Back, title, close. */
export const DialogHeader = observer(function DialogHeader({
  children,
  onClose,
  closeLabel,
  closeId,
  onBack,
  inverse,
}: WindowHeaderProps) {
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

/** The row of buttons at the foot of a window. */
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
