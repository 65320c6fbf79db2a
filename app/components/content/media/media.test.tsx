/*
 * Tests the video dialog, the chat scripts and the embedded external pages. The tests of URLs call
 * the service directly with a replaced `modals.open`, whereas those of links and pages run the
 * whole shop and look at the rendered result. The chat test compares the complete HTML of the
 * document head, so it relies on the head being empty when it starts.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { openShop, startServices } from '../../../testing';
import { loadChat } from './chat';

const shopper = { intent: 'pickup' } as const;

const outsideHosts = {
  videos: 'https://www.films.example',
  shortVideos: 'https://fil.ms',
  otherVideos: 'https://clips.example',
  otherVideosPlayer: 'https://player.clips.example',
};

// In the first row `v` is decoded to "a&b" and encoded again, and `list` is dropped. The "m." host
// contains the text of a video URL but equals no configured host, so its URL is played unchanged.
// The last URL also passes `isVideoURL`, but is not safe to open, so no dialog is expected.
test.each([
  ['https://films.example/watch?list=2&v=a%26b', 'https://www.films.example/embed/a%26b?autoplay=1'],
  ['https://www.films.example/embed/abc', 'https://www.films.example/embed/abc?autoplay=1'],
  ['https://fil.ms/abc', 'https://www.films.example/embed/abc?autoplay=1'],
  ['https://clips.example/77', 'https://player.clips.example/video/77?autoplay=1'],
  ['https://m.films.example/watch?v=abc', 'https://m.films.example/watch?v=abc'],
  ['javascript:alert("films.example/watch")', undefined],
])('`VideoModalService` opens the player for %s', (url, playerUrl) => {
  const { services } = startServices('/faq', { profile: { config: { outsideHosts } } });
  const { modals, videoModalService } = services;
  // Keeps the dialog from rendering. The second argument of each call holds the props, which
  // include the player URL.
  const open = vi.spyOn(modals, 'open').mockReturnValue({} as never);
  expect(videoModalService.isVideoURL(url)).toBe(true);
  videoModalService.open(url);
  expect(open.mock.calls.map(([, props]) => props)).toEqual(playerUrl ? [{ player: playerUrl }] : []);
});

test('`isVideoURL` is false without configured video sites, and for other URLs', () => {
  const isVideo = (hosts: object, url?: string) =>
    startServices('/faq', { profile: { config: { outsideHosts: hosts } } }).services.videoModalService.isVideoURL(url);
  const none = Object.fromEntries(Object.keys(outsideHosts).map((name) => [name, '']));
  expect(isVideo(none, 'https://films.example/watch?v=abc')).toBe(false);
  // On the main video site only certain paths count as videos, and "/about" is not one of them.
  expect(isVideo(outsideHosts, 'https://www.films.example/about')).toBe(false);
  expect(isVideo(outsideHosts)).toBe(false);
});

test('a link to a video opens a dialog, unless it has `target="_blank"`', async () => {
  openShop('/faq', { shopper });
  await screen.findByRole('heading', { level: 1 });
  const { href } = new URL('http://films.localhost:3001/watch?v=kitchens');
  const container = document.createElement('div');
  // The first link has no scheme ("//films.localhost:3001/…"), which checks that the service opens
  // the absolute `link.href` and not the attribute.
  container.innerHTML = `<a href="${href.replace('http:', '')}">Film</a><a href="${href}" target="_blank">Beside</a>`;
  document.body.append(container);
  // Cancels the clicks on the second link, so that the test doesn't navigate. The first link is
  // left out, because the test has to show that the service itself cancels that click.
  container.addEventListener('click', (event) => event.target !== container.firstChild && event.preventDefault());
  fireEvent.click(within(container).getByText('Beside'));
  expect(screen.queryByRole('dialog')).toBeNull();
  // `fireEvent` returns false if a listener called `preventDefault`.
  expect(fireEvent.click(within(container).getByText('Film'))).toBe(false);
  const film = await screen.findByTitle('Video');
  expect(film.getAttribute('src')).toBe('http://films.localhost:3001/embed/kitchens?autoplay=1');
  fireEvent.click(within(screen.getByRole('dialog')).getAllByRole('button', { name: 'Modal close' }).at(-1) as Element);
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
});

test.each([
  ['rasa', '<script src="/chat.js" id="chat" data-env="prod"></script>'],
  [
    'botcopy',
    '<script id="chat" data-env="prod" color="red"><script src="/chat.js" type="text/javascript" async=""></script></script>',
  ],
  ['watson', '<script src="/chat.js"></script>'],
  ['other', ''],
])('`loadChat` adds the script for "%s"', async (type, html) => {
  const parameters = { id: 'chat', 'data-env': 'prod', color: 'red' };
  const chatIntegration = { enabled: true, type, scriptSrc: '/chat.js', parameters };
  loadChat({ config: { chatIntegration } } as never);
  expect(document.head.innerHTML).toBe(html);
  if (type !== 'watson') return;
  const render = vi.fn();
  // Defined only after `loadChat` has run, since the function is looked up when the script's
  // `load` event fires.
  window.loadWatsonAssistantChat = vi.fn(async () => ({ render }));
  fireEvent.load(document.head.firstElementChild as Element);
  // The listener awaits a promise before it renders, so the call can't be expected right after the
  // event.
  await expect.poll(() => render).toHaveBeenCalledOnce();
  expect(window.loadWatsonAssistantChat).toHaveBeenCalledWith(parameters);
  delete window.loadWatsonAssistantChat;
});

test('embeds a configured external page, and shows "not found" for unknown ids and unsafe URLs', async () => {
  const { sandbox, services } = openShop('/external/8', { shopper });
  const { stateService } = services.router;
  // The indexes 0 and 1 become the ids 8 and 9: page 8 has a normal URL, page 9 one that must not
  // be embedded.
  const items = ['https://farms.example/', 'javascript:alert(1)'].map((url, id) => ({
    id: id + 8,
    name: 'Farms',
    target: { url },
  }));
  sandbox.fail('GET /placements/external_pages', 200, 1, { items });
  const frame = await screen.findByTitle('Farms');
  expect(frame.getAttribute('src')).toBe('https://farms.example/');
  expect(document.title).toBe('Farms | Dunmore');
  // The list is cached.
  for (const id of ['7', '9']) {
    // Id 7 is not in the list and id 9 has an unsafe URL. Both redirect with `location: false`, so
    // the address stays at page 8.
    await stateService.go('main.externalPage', { id });
    expect(services.router.globals.current.name).toBe('main.404');
    expect(window.location.pathname).toBe('/external/8');
  }
});
