import { useState } from 'react';
import { useSearch } from '#/components/fields/useSearch';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { useBack } from '#/core/navigation/back';
import { router } from '#/core/navigation/router';
import { sameId } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import { ContactDetails } from '../contacts/ContactDetails';
import { ContactPicture } from '../contacts/ContactPicture';
import type { ContactsSceneParams, DirectoryContact } from '../records';
import { getContactList } from '../slices/contacts';

/** The people of a business. The user can call them, write to them or pick one. */
export default function Contacts({
  app_id_value,
  contactsType = 'contacts',
  selectContactsForGiftVoucher,
  handleSetSendUser,
  handleShowGiftVoucherModal,
}: ContactsSceneParams) {
  const dispatch = useDispatch();
  const { account, business, token } = useApp();
  const { search: text, button, field } = useSearch('Search');
  const [shown, setShown] = useState<DirectoryContact | null>(null);
  const isPicking = selectContactsForGiftVoucher === 1;

  const pager = usePager(
    1,
    page => dispatch(getContactList(app_id_value || business.id, contactsType, text, page, token)),
    text,
  );
  const others = pager.rows.filter(({ id }) => !sameId(id, account?.id));

  const pick = (contact: DirectoryContact) => {
    if (!isPicking) return setShown(contact);
    handleSetSendUser?.(contact);
    router.pop();
  };
  const leave = () => {
    if (isPicking) handleShowGiftVoucherModal?.(true);
    router.pop();
  };
  useBack(leave, isPicking);

  return (
    <Screen title="My Contacts" onBack={null} action={button} footer={<FooterClose handleModal={leave} />}>
      {field}
      <PagedList
        pager={{ ...pager, rows: others }}
        empty="No contacts found"
        renderRow={contact => (
          <ListRow
            title={contact.name}
            start={<ContactPicture contact={contact} size={44} />}
            onPress={() => pick(contact)}
          />
        )}
      />
      {shown && <ContactDetails contact={shown} onClose={() => setShown(null)} />}
    </Screen>
  );
}
