// Tag manager: forwards all records of the data layer.
{
  const { origin } = new URL(document.currentScript.src);
  const send = (record) =>
    fetch(`${origin}/tagManager/record`, { method: 'POST', body: JSON.stringify(record), keepalive: true }).catch(
      () => {},
    );
  window.dataLayer ??= [];
  const layer = window.dataLayer;
  const push = layer.push.bind(layer);
  layer.push = (...records) => {
    records.forEach(send);
    return push(...records);
  };
  layer.forEach(send);
}
