import { type ComponentType, useEffect, useState } from 'react';
import { type Services, useServices } from '../../shell/services';
import { Alert } from '../kit/Alert';
import { LoadingDots } from '../kit/Loading';

/** A heavy form whose code comes with the first one that shows. A failed one says so; the next one tries again. */
export function lazyForm<Props extends object>(
  load: (services: Services) => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  let Form: ComponentType<Props> | undefined;
  return function LazyForm(props: Props) {
    const services = useServices();
    const { errorReporting, lang } = services;
    const [, setLoaded] = useState(Boolean(Form));
    const [hasFailed, setFailed] = useState(false);

    useEffect(() => {
      // Another one may have fetched it since this one was drawn.
      if (Form) return setLoaded(true);
      load(services)
        .then((form) => {
          Form = form;
          setLoaded(true);
        })
        .catch((error) => {
          console.error(error);
          errorReporting.captureException(error);
          setFailed(true);
        });
    }, [errorReporting, services]);

    if (Form) return <Form {...props} />;
    if (!hasFailed) return <LoadingDots />;
    return (
      <Alert type="warn-light" disableBorder smallText>
        {lang.values.moduleLoadFailed}
      </Alert>
    );
  };
}
