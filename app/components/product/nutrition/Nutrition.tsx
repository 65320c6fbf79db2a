/*
 * Draws a nutrition facts table from its props alone. `Nutrition` merges the label texts, lays out
 * the caption, the column heads and the notes, and hands each of the two field lists to `Fields`,
 * which turns it into a table body of its own or into nothing. Amounts and percentages are shown
 * as the text they arrive as, with no calculation or conversion.
 */
import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import './nutrition.css';
import { texts as allTexts } from './texts';

export interface NutritionField {
  name: string;
  /** Includes the unit: "8g". */
  amount?: string;
  /** Percentage of the recommended daily amount: "10%". */
  daily_value?: string;
  /** Indentation level, for a part of the nutrient above. */
  level?: number;
}

interface NutritionProps {
  /** "Serving Size 1 cup" */
  amount?: string;
  perContainer?: string;
  /**
   * Null and an empty list count as missing: the table then has no body for them.
   */
  fields?: NutritionField[] | null;
  /** Vitamins and minerals. */
  secondaryFields?: NutritionField[] | null;
  /**
   * Rendered as HTML through `Markup`, while `footnote` is shown as plain text.
   */
  nutritionDisclaimer?: string;
  footnote?: string;
  fullWidth?: boolean;
  i18n?: Partial<Record<'title' | 'nutrient' | 'amount' | 'dailyValue', string>>;
}

/** Nutrition facts table in the layout of a food package. */
export const Nutrition = observer(function Nutrition({
  amount,
  perContainer,
  fields,
  secondaryFields,
  nutritionDisclaimer,
  footnote,
  fullWidth,
  i18n,
}: NutritionProps) {
  // The later spread wins, so an `i18n` with only a `title` replaces the title and keeps the three
  // column heads.
  const texts = { ...allTexts.nutritionFacts, ...i18n };
  return (
    <div className="nutrition-facts" data-full-width={fullWidth || undefined}>
      <table>
        <caption>
          <strong>{texts.title}</strong>
          {perContainer && <span>{perContainer}</span>}
          {amount && <span>{amount}</span>}
        </caption>
        <thead>
          <tr>
            <th scope="col">{texts.nutrient}</th>
            <th scope="col">{texts.amount}</th>
            <th scope="col">{texts.dailyValue}</th>
          </tr>
        </thead>
        <Fields fields={fields} />
        <Fields fields={secondaryFields} />
      </table>
      {footnote && <p>{footnote}</p>}
      {nutritionDisclaimer && (
        <p>
          <Markup html={nutritionDisclaimer} />
        </p>
      )}
    </div>
  );
});

/**
 * Names are the React keys, so they must be unique within one list. A level of 2 indents the name
 * by 2em and sets `data-part`; level 0 or none leaves the attribute out.
 */
const Fields = ({ fields }: Pick<NutritionProps, 'fields'>) =>
  fields?.length ? (
    <tbody>
      {fields.map(({ name, amount, daily_value, level = 0 }) => (
        <tr key={name} data-part={level > 0 || undefined}>
          <th scope="row" style={{ paddingInlineStart: `${level}em` }}>
            {name}
          </th>
          <td>{amount}</td>
          <td>{daily_value}</td>
        </tr>
      ))}
    </tbody>
  ) : null;
