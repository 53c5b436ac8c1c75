import type { FeedCategory } from '#/features/feed/records';
import { address } from '../../responses';

/**
 * Marketplace types: "id | name | icon | category: subcategory, ...; category / icon". The application relies
 * on their order: the second line contains the posts, and the last two are shown in every marketplace.
 */
const tree = `
  1 | Shop & buy | shopping-bag | Electronics: Phones, Computers, Sound; Furniture: Living room, Bedroom; Clothes: Women, Men, Children; Garden
  4 | Posts | newspaper | News / newspaper; Events / calendar-days; Food / utensils; Offers / badge-percent; Lost & found / search; Help wanted / hand-helping; Travel / mountain
  2 | Property to buy | house | Houses; Flats; Farms; Land
  3 | Cars | car | Cars; Bakkies; Motorcycles; Trailers
  5 | Agriculture | tractor | Livestock: Cattle, Goats & sheep, Chickens; Machines; Feed; Harvest
  7 | Property to rent | key-round | Houses; Flats; Rooms
  6 | Jobs | briefcase | Full time; Part time
  9 | Raffle | ticket |
  10 | Auction | gavel |
`;

let lastId = 100;

function branch(text: string, parent_id: number, main_category_id: number): FeedCategory {
  const [label = '', below = ''] = text.split(': ');
  const [name = '', icon = 'tag'] = label.split(' / ');
  const id = ++lastId;
  return {
    id,
    name,
    image_url: iconOf(icon),
    parent_id,
    main_category_id,
    subcategories: listed(below, ', ').map(text => branch(text, id, main_category_id)),
  };
}

const listed = (text: string, separator: string) => text.split(separator).filter(part => part.trim());
const iconOf = (name: string) => address(`/cdn/image/upload/v1/icon-${name}`);

export const feedCategories: FeedCategory[] = tree
  .trim()
  .split('\n')
  .map(line => {
    const [number, name = '', icon = '', below = ''] = line.split('|').map(part => part.trim());
    const id = Number(number);
    return {
      id,
      name,
      image_url: iconOf(icon),
      parent_id: 0,
      main_category_id: id,
      subcategories: listed(below, '; ').map(text => branch(text, id, id)),
    };
  });

/** Id of the marketplace type that contains the posts. */
export const POSTS = 4;

export const postCategories = feedCategories.find(({ id }) => id === POSTS)?.subcategories ?? [];
