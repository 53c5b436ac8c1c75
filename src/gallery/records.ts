/** A row of the sample lists. */
export interface SampleShop {
  id: number;
  name: string;
  street: string;
  image_name: string;
}
