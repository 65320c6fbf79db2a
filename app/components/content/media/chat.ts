/*
 * Inserts the script of one of three chat services at the start of the document head. The
 * configured `type` decides how `parameters` are passed on: as attributes, or as the argument of a
 * global function. Other types add nothing.
 */
import type { Services } from '../../../shell/services';

declare global {
  interface Window {
    /** Defined by the script of the "watson" chat. */
    loadWatsonAssistantChat?: (options: Record<string, string>) => Promise<{ render(): void }>;
  }
}

function createScript(attributes: Record<string, string>) {
  const element = document.createElement('script');
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value);
  return element;
}

/** Loads the script of the configured chat service. */
export function loadChat({ config }: Pick<Services, 'config'>) {
  const { enabled, parameters, scriptSrc: src, type } = config.chatIntegration;
  if (!enabled || !src) return;
  if (type === 'botcopy') {
    const parent = createScript(parameters);
    document.head.prepend(parent);
    parent.append(createScript({ src, type: 'text/javascript', async: '' }));
  } else if (type === 'watson') {
    const chat = createScript({ src });
    // The global function exists only after the script has run, hence the wait for `load`. A
    // failing chat is ignored.
    chat.addEventListener('load', async () => {
      try {
        (await window.loadWatsonAssistantChat?.(parameters))?.render();
      } catch {}
    });
    document.head.prepend(chat);
  } else if (type === 'rasa') {
    // Other parameters are dropped: of `id`, `data-env` and `color`, the first two become
    // attributes.
    const attributes = Object.entries(parameters).filter(([name]) => name === 'id' || name.startsWith('data-'));
    document.head.prepend(createScript({ src, ...Object.fromEntries(attributes) }));
  }
}
