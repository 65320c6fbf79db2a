// Places library: address completion below an input.
{
  const { origin } = new URL(document.currentScript.src);
  const STATES = { NC: 'North Carolina', NY: 'New York', SC: 'South Carolina', VA: 'Virginia' };
  // Parts without an abbreviation use the long name for both.
  const addressPart = (long_name, types, short_name = long_name) => ({ long_name, short_name, types });

  // Splits the label at its spaces: "12 Main St" gives the number "12" and the route "Main St".
  // The first word is always taken as the number.
  const toPlace = ({ label, location }) => {
    const [number, ...street] = label.split(' ');
    return {
      name: label,
      geometry: { location: {} },
      address_components: [
        addressPart(number, ['street_number']),
        addressPart(street.join(' '), ['route']),
        addressPart(location.city, ['locality', 'political']),
        addressPart(STATES[location.state], ['administrative_area_level_1', 'political'], location.state),
        addressPart('United States', ['country', 'political'], 'US'),
        addressPart(location.zip_code, ['postal_code']),
      ],
    };
  };

  // Attaches a suggestion list to an input. Typing starts a search, `show` stores the options and
  // `draw` rebuilds the list from them, while a click or Enter ends in `choose`, which sets the
  // place and informs the listeners.
  class Autocomplete {
    listeners = [];
    options = [];
    selectedIndex = -1;

    constructor(input) {
      this.input = input;
      this.list = document.createElement('div');
      this.list.className = 'pac-container';
      this.list.style.cssText = 'position:absolute;z-index:2000;background:#fff;box-shadow:0 2px 8px #0004';
      document.body.append(this.list);
      // With no options yet, this hides the empty list.
      this.draw();
      input.addEventListener('input', () => this.search());
      // The list stays for a moment after the focus is lost, then is emptied.
      input.addEventListener('blur', () => setTimeout(() => this.show([]), 200));
      input.addEventListener('keydown', (event) => this.handleKey(event));
    }

    setFields() {}
    setComponentRestrictions() {}
    getPlace() {
      return this.place;
    }
    addListener(name, listener) {
      if (name === 'place_changed') this.listeners.push(listener);
      return { remove: () => this.listeners.splice(this.listeners.indexOf(listener), 1) };
    }

    async search() {
      const query = this.input.value;
      const reply = await fetch(`${origin}/v3/location_autocomplete?query=${encodeURIComponent(query)}`);
      const { options } = await reply.json();
      // Replies may arrive out of order. One whose query no longer matches the input is ignored,
      // so old suggestions cannot replace newer ones.
      if (query === this.input.value) this.show(options.filter(({ location_type }) => location_type === 'address'));
    }

    show(options) {
      this.options = options;
      // An index into the previous options would mark the wrong row; -1 means no selection.
      this.selectedIndex = -1;
      this.draw();
    }

    draw() {
      const { left, bottom, width } = this.input.getBoundingClientRect();
      // The rectangle is relative to the viewport but the list is positioned on the page, so the
      // scroll offset is added.
      Object.assign(this.list.style, {
        display: this.options.length ? '' : 'none',
        left: `${left + scrollX}px`,
        top: `${bottom + scrollY}px`,
        width: `${width}px`,
      });
      this.list.replaceChildren(
        ...this.options.map((option, index) => {
          const row = document.createElement('div');
          row.className = index === this.selectedIndex ? 'pac-item pac-item-selected' : 'pac-item';
          row.style.cssText = `padding:.5rem .75rem;cursor:pointer;${index === this.selectedIndex ? 'background:#eef1ec' : ''}`;
          row.textContent = `${option.label}, ${option.detail}`;
          // `mousedown` comes before the input's `blur`, so the choice is made while the list is
          // still there.
          row.addEventListener('mousedown', () => this.choose(option));
          return row;
        }),
      );
    }

    handleKey(event) {
      const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
      if (step && this.options.length) {
        // Wraps around at both ends. With 3 options, down from 2 gives 6 % 3 = 0, and up from 0
        // gives 2 % 3 = 2. The first press of the down key goes from -1 to 0.
        this.selectedIndex = (this.selectedIndex + step + this.options.length) % this.options.length;
        this.draw();
        event.preventDefault();
      } else if (event.key === 'Enter' && this.options[this.selectedIndex]) {
        this.choose(this.options[this.selectedIndex]);
        // Enter on a selected row must not also submit the form. Without a selection it keeps its
        // normal effect.
        event.preventDefault();
      }
    }

    choose(option) {
      // Set before the listeners run, since they get no argument and have to call `getPlace`.
      this.place = toPlace(option);
      // Setting the value from code fires no input event, so no new search starts.
      this.input.value = `${option.label}, ${option.detail}`;
      this.show([]);
      for (const listener of this.listeners) listener();
    }
  }

  window.google = { maps: { places: { Autocomplete } } };
}
