import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';

/** A text with values in it. Some have no words until a shop gives them. */
export const TemplateText = observer(function Sentence({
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
