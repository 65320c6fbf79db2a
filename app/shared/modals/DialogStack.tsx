/*
 * Draws the open dialogs into a portal under `document.body`, one frame per dialog, and keeps
 * keyboard and focus in the topmost one. A frame shows loading dots until its dialog's `Content`
 * is set, then resolves `opened` and takes the focus. Closing starts at the dialog object, whether
 * Escape, back, a backdrop click or the content asks for it: once the dialog has left
 * `modals.dialogs`, its frame unmounts and hands the focus back.
 */
import { observer } from 'mobx-react-lite';
import { type KeyboardEvent as KeyPress, useEffect, useRef } from 'react';
import { createPortal } from 'react-dom';
import { useServices } from '../../shell/services';
import { useCloseOnBack } from '../hooks/closing';
import { LoadingDots } from '../kit/Loading';
import { getFocusableElements, trapFocusOn } from '../util/focusTrap';
import { ErrorBoundary } from './ErrorBoundary';
import type { ModalDialog } from './modals';
import './DialogStack.css';
import { texts } from './texts';

/** `z-index` of the first dialog; each further one adds 10. */
const LAYER = 1060;

/** In milliseconds. */
const DOUBLE_PRESS_INTERVAL = 500;

/** All open dialogs. They share one backdrop, below the topmost dialog that needs it. */
export const DialogStack = observer(function DialogStack() {
  const { modals } = useServices();
  const container = useRef<HTMLDivElement>(null);
  // With the `backdrop` options true, "static" and false the index is 1, so the backdrop gets 1060
  // + 10 = 1070: above the first frame (1061), below the second (1071) and third (1081). It is -1
  // if no dialog wants a backdrop.
  const backdropIndex = modals.dialogs.findLastIndex((dialog) => dialog.options.backdrop !== false);

  useEffect(() => {
    // Elements that are already inert are left out, because the cleanup would otherwise make them
    // usable again. The list is taken once, on mount, and the same list is undone on unmount.
    const inertElements = [...document.body.children].filter(
      (element) => element !== container.current && !element.hasAttribute('inert') && element.tagName !== 'SCRIPT',
    );
    for (const element of inertElements) element.setAttribute('inert', '');
    document.body.classList.add('modal-open');
    return () => {
      for (const element of inertElements) element.removeAttribute('inert');
      document.body.classList.remove('modal-open');
    };
  }, []);

  useEffect(() => {
    function dismissOnEscape(event: KeyboardEvent) {
      // Read at the time of the key press, so one listener serves the whole stack however it
      // changes.
      const top = modals.dialogs.at(-1);
      // A control that has handled Escape itself keeps the dialog open. If the top dialog has
      // `keyboard: false`, the key does nothing; it doesn't fall through to the dialog below.
      if (event.key !== 'Escape' || event.defaultPrevented || top?.options.keyboard === false) return;
      event.preventDefault();
      top?.dismiss('escape key press');
    }
    document.addEventListener('keydown', dismissOnEscape);
    return () => document.removeEventListener('keydown', dismissOnEscape);
  }, [modals]);

  return createPortal(
    <div ref={container}>
      {backdropIndex >= 0 && <div className="modal-backdrop fade in" style={{ zIndex: LAYER + 10 * backdropIndex }} />}
      {modals.dialogs.map((dialog, index) => (
        <DialogFrame
          key={dialog.key}
          dialog={dialog}
          zIndex={LAYER + 10 * index + 1}
          isTop={index === modals.dialogs.length - 1}
        />
      ))}
    </div>,
    document.body,
  );
});

const DialogFrame = observer(function DialogFrame(props: { dialog: ModalDialog; zIndex: number; isTop: boolean }) {
  const { dialog, zIndex, isTop } = props;
  const { Content, options } = dialog;
  const { modals, refocusService } = useServices();
  const container = useRef<HTMLDivElement>(null);
  const hasKeyPress = useRef(false);
  const openedAt = useRef(0);
  useCloseOnBack(true, () => dialog.dismiss('back'));

  useEffect(
    () => () => {
      // The cleanup can also run while the dialog is still open, for example when the effect is
      // repeated; the focus must then stay in the dialog.
      if (!modals.dialogs.includes(dialog)) refocusService.restoreFocus(dialog.openers, dialog.options.reopensMenu);
    },
    [modals, refocusService, dialog],
  );

  // Runs after the loaded component is in the page, so code that awaits `opened` can query it. The
  // time starts the double press interval, which therefore excludes loading.
  useEffect(() => {
    if (!Content) return;
    openedAt.current = performance.now();
    dialog.markOpened();
  }, [Content, dialog]);

  // Runs again when the dialog above closes and this one becomes the top, which brings the focus
  // back into it.
  useEffect(() => {
    const element = container.current;
    if (!isTop || !element || !Content) return;
    if (!options.label) element.setAttribute('aria-label', element.querySelector('h1, h2')?.textContent ?? '');
    // Announces the body with the dialog's name, unless it contains controls.
    const body = element.querySelector('.kit-window-body');
    if (body && !body.querySelector('button, input, select, textarea'))
      element.setAttribute('aria-describedby', body.id);
    // Content that has focused an element of its own on mount keeps that focus.
    if (!element.contains(document.activeElement)) {
      // Starts below the dismiss button, which comes first in the frame. Without a focusable
      // element in the content, the frame itself gets the focus; its `tabIndex` of -1 permits
      // that.
      const content = element.querySelector('.modal-wrapper') ?? element;
      (getFocusableElements(content).find(({ tabIndex }) => tabIndex !== -1) ?? element).focus();
    }
    return trapFocusOn(element);
  }, [isTop, Content, options]);

  /** Ignores the key that opened the dialog if it is held or pressed twice, so that it doesn't also confirm a deletion. */
  function ignoreOpeningKey(event: KeyPress) {
    const isOnButton = event.target instanceof HTMLButtonElement && ['Enter', ' '].includes(event.key);
    const isDoublePress = isOnButton && performance.now() - openedAt.current < DOUBLE_PRESS_INTERVAL;
    // Once one press counts, later ones pass, repeats included. Enter on a button 300 ms after
    // opening is ignored, at 600 ms it counts; another key, such as Tab, counts at once unless it
    // is a repeat.
    hasKeyPress.current ||= !event.repeat && !isDoublePress;
    if (!hasKeyPress.current) event.preventDefault();
  }

  // `close` and `dismiss` are spread last, so a dialog's own props can't replace them.
  return (
    <div
      ref={container}
      role="dialog"
      aria-modal="true"
      tabIndex={-1}
      aria-label={options.label}
      className={`modal fade in ${options.windowClass ?? ''}`}
      style={{ zIndex, display: 'block' }}
      inert={!isTop}
      onKeyDownCapture={ignoreOpeningKey}
    >
      <div className={`modal-dialog ${options.size ? `modal-${options.size}` : ''}`}>
        <button
          type="button"
          tabIndex={-1}
          className="modal-dismiss-background"
          data-test="modal-dismiss-background"
          aria-label={texts.aria.modalClose}
          disabled={options.backdrop === 'static'}
          aria-hidden={options.backdrop === 'static'}
          onClick={() => dialog.dismiss('backdrop click')}
        />
        {Content ? (
          <div className="modal-wrapper">
            <ErrorBoundary>
              <Content {...dialog.props} {...{ close: dialog.close, dismiss: dialog.dismiss }} />
            </ErrorBoundary>
          </div>
        ) : (
          <LoadingDots className="modal-loading" />
        )}
      </div>
    </div>
  );
});
