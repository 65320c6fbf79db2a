import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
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
  return (
    <div className={`company-place ${className}`} data-loading={isLoading || undefined}>
      {isLoading && (
        <span role="img" aria-label={texts.aria.loadingImage}>
          <LoadingDots />
        </span>
      )}
      {children}
    </div>
  );
});
