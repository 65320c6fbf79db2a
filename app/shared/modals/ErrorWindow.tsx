/*
 * Lays out an error message with a title, up to two buttons and an optional request id. It holds
 * no dialog state: clicks go to the callbacks in the props, and closing is left to them. Only the
 * expandable request id keeps state, in its own component.
 */
import { observer } from 'mobx-react-lite';
import { type CSSProperties, type ReactNode, useState } from 'react';
import { focusOnMount } from '../hooks/focus';
import { Button, type ButtonProps } from '../kit/Button';
import { DialogBody, DialogButtons, type DialogButtonsProps, DialogFooter, DialogHeader } from '../kit/Dialog';
import { Text } from '../kit/Text';
import { Tooltip } from '../kit/Tooltip';
import { type SlotStyles, useSlotStyles } from '../kit/useSlotStyles';
import { Markup } from '../markup/Markup';
import './ErrorWindow.css';
import { texts } from './texts';

interface ErrorWindowProps {
  /**
   * An empty title counts as missing and gives the default one.
   */
  errorTitle?: string;
  /** Markup; will be sanitized. */
  body?: string;
  /** Buttons without content are not rendered. The first button has the initial focus. */
  primaryButtonContent?: ReactNode;
  secondaryButtonContent?: ReactNode;
  /**
   * Without a callback the button is still shown, but a click does nothing.
   */
  onClickPrimaryButton?: () => void;
  onClickSecondaryButton?: () => void;
  /** Id of the failed request, for customer service. */
  requestId?: string;
  buttonAlignment?: DialogButtonsProps['alignment'];
  buttonDirection?: DialogButtonsProps['direction'];
  styles?: SlotStyles<'root' | 'body' | 'footer'>;
}

/** Content of an error dialog, with up to two buttons. */
export const ErrorWindow = observer(function ErrorWindow(props: ErrorWindowProps) {
  const slots = useSlotStyles('ErrorWindow', props.styles);
  // The order decides which button gets the focus. `variant` is also the React key below, so each
  // entry needs a different one.
  const buttons = [
    { variant: 'filled', children: props.primaryButtonContent, onClick: props.onClickPrimaryButton },
    { variant: 'outline', children: props.secondaryButtonContent, onClick: props.onClickSecondaryButton },
  ] satisfies ButtonProps[];
  // Filtering comes before the focus is assigned: with only `secondaryButtonContent` set, the
  // outline button moves to index 0 and gets the focus. If both are empty, the button row is left
  // out as well.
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
            <Button key={button.variant} {...button} ref={index ? undefined : focusOnMount} />
          ))}
        </DialogButtons>
      )}
      {props.requestId && <ErrorLog requestId={props.requestId} style={slots.footer} />}
    </div>
  );
});

/** Collapsible request id. A click copies it. */
const ErrorLog = observer(function ErrorLog({ requestId, style }: { requestId: string; style?: CSSProperties }) {
  const { errorModal } = texts;
  // While closed, the id is absent from the page, not just hidden by styles.
  const [isOpen, setOpen] = useState(false);
  // Browsers offer `navigator.clipboard` only in secure contexts. Where it is missing, the
  // optional chain skips the whole call including `catch`; a refused write is swallowed, and the
  // id can still be selected by hand.
  return (
    <DialogFooter className="error-log" style={style}>
      <button type="button" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
        {isOpen ? errorModal.hideText : errorModal.showText}
      </button>
      {isOpen && (
        <p>
          {errorModal.requestId}:{' '}
          <Tooltip content={errorModal.clickToCopy}>
            <button type="button" onClick={() => void navigator.clipboard?.writeText(requestId).catch(() => {})}>
              {requestId}
            </button>
          </Tooltip>
        </p>
      )}
    </DialogFooter>
  );
});
