import { readFileSync } from 'node:fs';
import { runInNewContext } from 'node:vm';
import type { ConfigLayer } from '../app/shell/config/config';
import { type ProfileName, profiles } from './profiles';
import { serveShop } from './serve';

export const port = Number(process.env.PORT ?? 3000);

/** Returns the settings that the retailer's configuration file assigns. */
function readRetailerConfig(): ConfigLayer {
  const location = new URL(`http://localhost:${port}/`);
  const window: { __KOVRA_FRONTEND_CONFIG__?: ConfigLayer; location: URL } = { location };
  runInNewContext(readFileSync('public/frontend-config.js', 'utf8'), { location, window });
  return window.__KOVRA_FRONTEND_CONFIG__ ?? {};
}

/**
 * Starts the shop with the retailer's configuration file and the profile in PROFILE, on the port in PORT (and the next
 * one).
 */
export async function startShop(pages?: Parameters<typeof serveShop>[2]) {
  const profile = process.env.PROFILE ?? 'default';
  if (!(profile in profiles)) {
    console.error(`There is no profile "${profile}". Choose one of these: ${Object.keys(profiles).join(', ')}`);
    process.exit(1);
  }
  const settings = { ...profiles[profile as ProfileName], retailerConfig: readRetailerConfig() };
  const { url, outsideUrl } = await serveShop(port, settings, pages).catch((error) => {
    if (error.code !== 'EADDRINUSE') throw error;
    console.error(`Port ${port} or ${port + 1} is taken. Choose another: PORT=4000 npm start`);
    process.exit(1);
  });
  console.log(`The shop is open: ${url}/`);
  console.log(`Emails and simulated failures: ${outsideUrl}/controls`);
}
