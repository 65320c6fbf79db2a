import { type ComponentType, useEffect, useState } from 'react';
import { type Services, useServices } from '../../shell/services';
import { Alert } from '../kit/Alert';
import { LoadingDots } from '../kit/Loading';

/**
 * A component that the shopper waits for, such as a heavy form: its code comes with the first one that shows. A failed one
 * says so in its place; the next one tries again.
 */
export function lateComponent<Props extends object>(
  load: (services: Services) => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  let Component: ComponentType<Props> | undefined;
  return function LateComponent(props: Props) {
    const services = useServices();
    const { errorReporting, lang } = services;
    const [, setLoaded] = useState(Boolean(Component));
    const [hasFailed, setFailed] = useState(false);

    useEffect(() => {
      // Another one may have fetched it since this one was drawn.
      if (Component) return setLoaded(true);
      load(services)
        .then((component) => {
          Component = component;
          setLoaded(true);
        })
        .catch((error) => {
          console.error(error);
          errorReporting.captureException(error);
          setFailed(true);
        });
    }, [errorReporting, services]);

    if (Component) return <Component {...props} />;
    if (!hasFailed) return <LoadingDots />;
    return (
      <Alert type="warn-light" disableBorder smallText>
        {lang.values.moduleLoadFailed}
      </Alert>
    );
  };
}
