/** A row of the list that samples page through. */
export interface SampleShop {
  id: number;
  name: string;
  street: string;
  image_name: string;
}
