import { type ProfileName, profiles } from './profiles';
import { serveShop } from './serve';

export const port = Number(process.env.PORT ?? 3000);

/** Starts the shop with the profile in PROFILE on the port in PORT (and the next one). */
export async function startShop(pages?: Parameters<typeof serveShop>[2]) {
  const profile = process.env.PROFILE ?? 'default';
  if (!(profile in profiles)) {
    console.error(`There is no profile "${profile}". Choose one of these: ${Object.keys(profiles).join(', ')}`);
    process.exit(1);
  }
  const { url } = await serveShop(port, profile as ProfileName, pages).catch((error) => {
    if (error.code !== 'EADDRINUSE') throw error;
    console.error(`Port ${port} or ${port + 1} is taken. Choose another: PORT=4000 npm start`);
    process.exit(1);
  });
  console.log(`The shop is open: ${url}/`);
}
