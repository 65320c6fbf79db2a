import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import type { PageHeaderProps } from './PageHeader';

/** Says that other words were searched for than those that were typed, and leads back to these. */
export function SearchCorrections(props: PageHeaderProps) {
  const {
    initialSearchTerm,
    isSpellCorrected,
    searchReformulationText,
    searchSpellCorrectionDisabledSref: sref,
  } = props;
  const { lang } = useServices();
  return (
    <>
      {searchReformulationText && <p>{searchReformulationText}</p>}
      {isSpellCorrected && sref && (
        <p>
          {lang.values.searchSpellCorrectionDisabled}{' '}
          <StateLink to={sref.state} params={sref.params}>
            "{initialSearchTerm}"
          </StateLink>
        </p>
      )}
    </>
  );
}
