import type { Store } from '../app/shared/records/store';
import { type Area, notFound } from './world';

const stores: Store[] = [
  {
    id: 312,
    ext_id: '312',
    href: '/stores/312',
    name: 'Dunmore Chapel Hill',
    phone_number: '9195550312',
    external_url: null,
    address: { address1: '1740 Fordham Boulevard', city: 'Chapel Hill', province: 'NC', postal_code: '27514' },
    location: { latitude: 35.9302, longitude: -79.0275 },
    has_pickup: true,
    has_delivery: true,
    has_catering: false,
    show_pickup: true,
    show_delivery: true,
    show_catering: false,
    show_ecommerce: true,
    last_purchased: null,
  },
];

export const storeById = (id: number) => stores.find((store) => store.id === id);

export const storesArea: Area = (app) => {
  app.get('/stores', (context) => context.json({ items: stores, item_count: stores.length }));
  app.get('/stores/:id', (context) => {
    const store = storeById(Number(context.req.param('id')));
    if (!store) throw notFound('Store');
    return context.json(store);
  });
};
