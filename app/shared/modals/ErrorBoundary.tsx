import { observer } from 'mobx-react-lite';
import { type ComponentType, createContext, type ErrorInfo, type ReactNode, useContext, useState } from 'react';
import { type FallbackProps, ErrorBoundary as Fence } from 'react-error-boundary';
import { useServices } from '../../shell/services';
import { FontIcon } from '../kit/Icon';
import './ErrorBoundary.css';
import { texts } from './texts';

/** Shows the fallback in place of what fails, and tells nobody. */
export function SimpleErrorBoundary({ fallback, children }: { fallback: ReactNode; children: ReactNode }) {
  return <Fence fallback={fallback}>{children}</Fence>;
}

const EventId = createContext<string | undefined>(undefined);

/** The id under which the nearest boundary has reported its error, if it was taken. */
const useErrorEventId = () => useContext(EventId);

interface ErrorBoundaryProps {
  children: ReactNode;
  /** What shows in place of what failed. The first that is given counts. */
  fallback?: ReactNode;
  fallbackRender?: (props: FallbackProps) => ReactNode;
  FallbackComponent?: ComponentType<FallbackProps>;
  onError?: (error: unknown, info: ErrorInfo, eventId?: string) => void;
  /** Called in place of a reload of the page. */
  onReset?: () => void;
  /** A change of one of these shows the children again. */
  resetKeys?: unknown[];
}

/** Keeps a failure from taking the whole page with it, and reports it. */
export const ErrorBoundary = observer(function ErrorBoundary(props: ErrorBoundaryProps) {
  const { children, fallback, fallbackRender, FallbackComponent = DefaultErrorFallback, onError, onReset } = props;
  const { errorReporting } = useServices();
  const [eventId, setEventId] = useState<string>();

  function report(error: unknown, info: ErrorInfo) {
    const id = errorReporting.captureException(error, { react: { componentStack: info.componentStack } });
    onError?.(error, info, id);
    setEventId(id);
  }

  return (
    <EventId value={eventId}>
      <Fence
        fallbackRender={(failure) => {
          if (fallback !== undefined) return fallback;
          return fallbackRender ? fallbackRender(failure) : <FallbackComponent {...failure} />;
        }}
        onError={report}
        onReset={({ reason }) => {
          if (onReset) onReset();
          else if (reason === 'imperative-api') window.location.reload();
        }}
        resetKeys={props.resetKeys}
      >
        {children}
      </Fence>
    </EventId>
  );
});

type ResetProps = Pick<FallbackProps, 'resetErrorBoundary'>;

/** Stands in place of a part of a page. */
export const DefaultErrorFallback = observer(function DefaultErrorFallback({ resetErrorBoundary }: ResetProps) {
  return <Fallback description={texts.defaultErrorDescription} reset={resetErrorBoundary} />;
});

/** Stands in place of a whole page. */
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
