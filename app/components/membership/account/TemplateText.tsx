import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';

/** Paragraph from a template. Some templates are empty unless the retailer defines them. */
export const TemplateText = observer(function TemplateText({
  text,
  values,
}: {
  text: string;
  values: Record<string, unknown>;
}) {
  const { lang } = useServices();
  return (
    text && (
      <p>
        <Markup html={lang.template(text, values)} />
      </p>
    )
  );
});
