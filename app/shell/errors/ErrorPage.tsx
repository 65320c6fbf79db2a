/*
 * Builds the page for one status code by composing text keys and an image path from it, so 404
 * leads to `http404Title`, `http404Message` and `images/404.png`. The button's target and label
 * come from the configuration.
 */
import { observer } from 'mobx-react-lite';
import { useDocumentTitle } from '../../shared/hooks/effects';
import { getImageUrl } from '../../shared/images/assets';
import { ButtonLink } from '../../shared/kit/Button';
import { useServices } from '../services';
import './ErrorPage.css';
import { texts } from '../texts';

/**
 * A new code needs a title, a message and an image under the composed names.
 */
export type ErrorCode = 403 | 404 | 503;

/** Error page with a link back to the shop. */
export const ErrorPage = observer(function ErrorPage({ code }: { code: ErrorCode }) {
  const { config, mobileService } = useServices();
  const { buttonHref, buttonSref, buttonText } = config.errorPages;
  // A pair of state name and parameters, used just when `buttonHref` is empty.
  const [to, params] = buttonSref;
  const title = texts[`http${code}Title`];
  useDocumentTitle(`http${code}Title`);
  return (
    <div className="error-page">
      {/* The server responds with 200 to unknown URLs. */}
      {code === 404 && <meta name="robots" content="noindex" />}
      {!mobileService.isMobile && <img src={getImageUrl(`images/${code}.png`)} alt={title} />}
      <h1>{title}</h1>
      <p>{texts[`http${code}Message`]}</p>
      <div className="kovra-button-container">
        <ButtonLink className="button" {...(buttonHref ? { href: buttonHref } : { to, params })}>
          {buttonText}
        </ButtonLink>
      </div>
    </div>
  );
});
