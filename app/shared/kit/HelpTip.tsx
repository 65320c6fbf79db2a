import type { ReactNode } from 'react';
import { FontIcon } from './Icon';
import { Tooltip } from './Tooltip';
import './HelpTip.css';

/** Info icon with a tooltip. `label` is its accessible name. */
export function HelpTip({ label, children }: { label: string; children: ReactNode }) {
  return (
    <Tooltip content={children}>
      <button type="button" className="kit-help" aria-label={label}>
        <FontIcon className="icon-info" />
      </button>
    </Tooltip>
  );
}
