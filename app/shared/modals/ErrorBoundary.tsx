import { observer } from 'mobx-react-lite';
import { type ComponentType, createContext, type ErrorInfo, type ReactNode, useContext, useState } from 'react';
import { type FallbackProps, ErrorBoundary as ReactErrorBoundary } from 'react-error-boundary';
import { useServices } from '../../shell/services';
import { FontIcon } from '../kit/Icon';
import './ErrorBoundary.css';
import { texts } from './texts';

/** Renders the fallback if the children throw. Doesn't report the error. */
export function SimpleErrorBoundary({ fallback, children }: { fallback: ReactNode; children: ReactNode }) {
  return <ReactErrorBoundary fallback={fallback}>{children}</ReactErrorBoundary>;
}

const EventId = createContext<string | undefined>(undefined);

/** Id of the error that the nearest boundary has reported; `undefined` if reporting is off. */
const useErrorEventId = () => useContext(EventId);

interface ErrorBoundaryProps {
  children: ReactNode;
  /** Takes precedence over `FallbackComponent`. */
  fallback?: ReactNode;
  FallbackComponent?: ComponentType<FallbackProps>;
  /** Replaces the page reload. */
  onReset?: () => void;
  /** Renders the children again if one of these changes. */
  resetKeys?: unknown[];
}

/** Error boundary that reports errors and shows a fallback with a reload button. */
export const ErrorBoundary = observer(function ErrorBoundary(props: ErrorBoundaryProps) {
  const { children, fallback, FallbackComponent = DefaultErrorFallback, onReset } = props;
  const { errorReporting } = useServices();
  const [eventId, setEventId] = useState<string>();

  function report(error: unknown, info: ErrorInfo) {
    setEventId(errorReporting.captureException(error, { react: { componentStack: info.componentStack } }));
  }

  return (
    <EventId value={eventId}>
      <ReactErrorBoundary
        fallbackRender={(failure) => (fallback !== undefined ? fallback : <FallbackComponent {...failure} />)}
        onError={report}
        onReset={({ reason }) => {
          if (onReset) onReset();
          else if (reason === 'imperative-api') window.location.reload();
        }}
        resetKeys={props.resetKeys}
      >
        {children}
      </ReactErrorBoundary>
    </EventId>
  );
});

type ResetProps = Pick<FallbackProps, 'resetErrorBoundary'>;

/** Fallback for a part of a page. */
export const DefaultErrorFallback = observer(function DefaultErrorFallback({ resetErrorBoundary }: ResetProps) {
  return <Fallback description={texts.defaultErrorDescription} reset={resetErrorBoundary} />;
});

/** Fallback for a whole page. */
export const CriticalErrorFallback = observer(function CriticalErrorFallback({ resetErrorBoundary }: ResetProps) {
  return <Fallback description={texts.defaultErrorDescriptionCritical} reset={resetErrorBoundary} isPage />;
});

const Fallback = observer(function Fallback(props: {
  description: string;
  reset: ResetProps['resetErrorBoundary'];
  isPage?: boolean;
}) {
  const eventId = useErrorEventId();
  return (
    <div className="error-fallback" data-page={props.isPage}>
      <div>
        <FontIcon className="icon-error" />
        <h1>{texts.defaultErrorMessage}</h1>
        <p>{props.description}</p>
        {eventId && (
          <p className="error-fallback-id">
            {texts.errorIdPrefix}: {eventId}
          </p>
        )}
        <button type="button" onClick={() => props.reset()}>
          {texts.reload}
        </button>
      </div>
    </div>
  );
});
