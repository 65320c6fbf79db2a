import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useServices } from '../../shell/services';
import { themeTokens } from './themeTokens';
import './base.css';
import './tokens.css';

/** Puts the theme of the configuration on the whole page, with what stands outside of the storefront's own element. */
export const TesselThemeProvider = observer(function TesselThemeProvider({ children }: { children: ReactNode }) {
  const tokens = Object.entries(themeTokens(useServices().config));
  return (
    <>
      <style>{`:root{${tokens.map(([name, value]) => `${name}:${value}`).join(';')}}`}</style>
      {children}
    </>
  );
});
