import type { ReactNode } from 'react';
import { FontIcon } from './Icon';
import { Tooltip } from './Tooltip';
import './HelpTip.css';

/** A sign beside a word that explains it on hover, focus and touch. The label says what it is about. */
export function HelpTip({ label, children }: { label: string; children: ReactNode }) {
  return (
    <Tooltip content={children}>
      <button type="button" className="kit-help" aria-label={label}>
        <FontIcon className="icon-info" />
      </button>
    </Tooltip>
  );
}
