/*
 * Checks the cursor taken from a next-page URL and the search for an image URL in text.
 */
import { getId, getImageFromActivity } from './urls';

// Without `id_lt`, just the part from the first `&` is dropped, so the offset URL comes back
// shortened rather than as null.
test.each([
  ['/reaction/user_id/ann/?limit=10&id_lt=b-7&with_own_children=true', 'b-7'],
  ['/reaction/user_id/ann/?limit=10&id_lt=b-7', 'b-7'],
  ['/feed/group/tea/?offset=10&limit=5', '/feed/group/tea/?offset=10'],
  ['', null],
  [undefined, null],
])('the cursor of %s is %s', (next, id) => expect(getId(next)).toBe(id));

test.each([
  ['Look: HTTPS://cats.example/our cat.JPG?w=2 there', 'HTTPS://cats.example/our cat.JPG?w=2'],
  ['https://cats.example/story', null],
  ['', null],
])('the image URL in %p is %p', (text, url) => expect(getImageFromActivity(text)).toBe(url));
