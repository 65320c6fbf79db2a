import { observer } from 'mobx-react-lite';
import { type ReactNode, type RefObject, useEffect, useRef, useState } from 'react';
import { LoadingDots } from '../../../shared/kit/Loading';
import './ProviderContainer.css';
import { texts } from './texts';

interface ProviderContainerProps {
  isLoading: boolean;
  className?: string;
  children?: ReactNode;
}

/** Container for content drawn by a payment provider. Shows a loading indicator until it is ready. */
export const ProviderContainer = observer(function ProviderContainer({
  isLoading,
  className = '',
  children,
}: ProviderContainerProps) {
  const container = useRef<HTMLDivElement>(null);
  const hasFocus = useFrameFocus(container);
  return (
    <div
      ref={container}
      className={`company-place ${className}`}
      data-loading={isLoading || undefined}
      data-focus={hasFocus || undefined}
    >
      {isLoading && (
        <span role="img" aria-label={texts.aria.loadingImage}>
          <LoadingDots />
        </span>
      )}
      {children}
    </div>
  );
});

/** True while a frame in the container has the focus. `:focus-within` doesn't match frames of other origins. */
function useFrameFocus(container: RefObject<HTMLElement | null>) {
  const [hasFocus, setFocus] = useState(false);
  useEffect(() => {
    const update = () => setFocus(document.hasFocus() && container.current?.contains(document.activeElement) === true);
    for (const name of ['blur', 'focus']) window.addEventListener(name, update);
    return () => {
      for (const name of ['blur', 'focus']) window.removeEventListener(name, update);
    };
  }, [container]);
  return hasFocus;
}
