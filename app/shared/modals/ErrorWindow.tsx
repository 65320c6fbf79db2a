import { observer } from 'mobx-react-lite';
import { type CSSProperties, type ReactNode, useState } from 'react';
import { Button, type ButtonProps } from '../kit/Button';
import { Text } from '../kit/Text';
import { Tooltip } from '../kit/Tooltip';
import { type SlotStyles, useSlotStyles } from '../kit/useSlotStyles';
import { DialogBody, DialogButtons, type DialogButtonsProps, DialogFooter, DialogHeader } from '../kit/Dialog';
import { Markup } from '../markup/Markup';
import { copyToClipboard } from '../util/functions';
import './ErrorWindow.css';
import { texts } from './texts';

interface ErrorWindowProps {
  errorTitle?: string;
  /** Markup: it is cleaned before it shows. */
  body?: string;
  /** A button without content isn't shown. The first one that shows has the focus when the window opens. */
  primaryButtonContent?: ReactNode;
  secondaryButtonContent?: ReactNode;
  tertiaryButtonContent?: ReactNode;
  onClickPrimaryButton?: () => void;
  onClickSecondaryButton?: () => void;
  onClickTertiaryButton?: () => void;
  /** The server's id of what failed, for the shopper to pass on. */
  requestId?: string;
  buttonAlignment?: DialogButtonsProps['alignment'];
  buttonDirection?: DialogButtonsProps['direction'];
  styles?: SlotStyles<'root' | 'body' | 'footer'>;
}

/** A window that says what went wrong, with up to three ways on. */
export const ErrorWindow = observer(function ErrorWindow(props: ErrorWindowProps) {
  const slots = useSlotStyles('ErrorWindow', props.styles);
  const buttons = [
    { variant: 'filled', children: props.primaryButtonContent, onClick: props.onClickPrimaryButton },
    { variant: 'outline', children: props.secondaryButtonContent, onClick: props.onClickSecondaryButton },
    { variant: 'link', children: props.tertiaryButtonContent, onClick: props.onClickTertiaryButton },
  ] satisfies ButtonProps[];
  const shown = buttons.filter((button) => button.children);
  return (
    <div style={slots.root}>
      <DialogHeader inverse>{props.errorTitle || texts.errorModal.defaultTitle}</DialogHeader>
      <DialogBody style={slots.body}>
        <Text as="div" variant="large">
          <Markup html={props.body ?? ''} />
        </Text>
      </DialogBody>
      {shown.length > 0 && (
        <DialogButtons alignment={props.buttonAlignment} direction={props.buttonDirection}>
          {shown.map((button, index) => (
            <Button key={button.variant} {...button} ref={index ? undefined : focus} />
          ))}
        </DialogButtons>
      )}
      {props.requestId && <ErrorLog requestId={props.requestId} style={slots.footer} />}
    </div>
  );
});

const focus = (element: HTMLElement | null) => element?.focus();

/** The request's id, folded away; a press on it copies it. */
const ErrorLog = observer(function ErrorLog({ requestId, style }: { requestId: string; style?: CSSProperties }) {
  const { errorModal } = texts;
  const [isOpen, setOpen] = useState(false);
  return (
    <DialogFooter className="error-log" style={style}>
      <button type="button" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
        {isOpen ? errorModal.hideText : errorModal.showText}
      </button>
      {isOpen && (
        <p>
          {errorModal.requestId}:{' '}
          <Tooltip content={errorModal.clickToCopy}>
            <button type="button" onClick={() => copyToClipboard(requestId)}>
              {requestId}
            </button>
          </Tooltip>
        </p>
      )}
    </DialogFooter>
  );
});
