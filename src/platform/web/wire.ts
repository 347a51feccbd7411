/** Writes a query string. The keys keep their order, and each value is encoded once. */
export const query = (values: Record<string, string | number | undefined>): string =>
  Object.entries(values)
    .map(([key, value]) => `${key}=${encodeURIComponent(value ?? '')}`)
    .join('&');

/** The JSON object in a text from outside, or undefined if the text holds none. Any of its fields may be missing. */
export function parseObject<Shape>(text: string | undefined): Shape | undefined {
  try {
    const value = JSON.parse(text ?? '');
    return typeof value === 'object' && value !== null ? value : undefined;
  } catch {
    return undefined;
  }
}

export const toBase64 = (text: string): string => btoa(String.fromCharCode(...new TextEncoder().encode(text)));

const parseAddress = (address: string): URL | undefined => {
  try {
    return new URL(address);
  } catch {
    return undefined;
  }
};

export const isWebAddress = (address: string): boolean => /^https?:$/.test(parseAddress(address)?.protocol ?? '');

/**
 * Whether nobody can alter what is loaded from this address on its way: it uses HTTPS, or leads to this very device.
 */
export function isTamperProof(address: string): boolean {
  const url = parseAddress(address);
  if (url?.protocol === 'https:') return true;
  return url?.protocol === 'http:' && /^(localhost|127(\.\d+){3}|\[::1\])$/.test(url.hostname);
}
