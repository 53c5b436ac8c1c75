import { useSearch } from '#/components/fields/useSearch';
import { CollapsingHeader } from '#/components/layout/CollapsingHeader';
import { FooterClose } from '#/components/layout/FooterClose';
import { Header } from '#/components/layout/Header';
import { Screen } from '#/components/layout/Screen';
import { ListRow } from '#/components/lists/ListRow';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { usePager, withFilteredRows } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import { router } from '#/core/navigation/router';
import { useApp } from '#/core/user/appContext';
import { isNamed } from '../filter/rules';
import { getOperatorList } from '../slices/myOperator';

/** The businesses ("operators") whose web pages the user follows. */
export default function MyOperatorContainer() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const operators = usePager(null, () => dispatch(getOperatorList(token)));
  const { search, button, field } = useSearch();
  return (
    <Screen header={null} footer={<FooterClose />}>
      <CollapsingHeader title={<Header title="My Concierge" action={button} />} bars={field}>
        <PagedList
          pager={withFilteredRows(
            operators,
            operators.rows.filter(({ business_name }) => isNamed(business_name, search)),
            search,
          )}
          empty="No operator found"
          renderRow={operator => (
            <ListRow
              title={operator.business_name}
              start={
                <Picture
                  source={operator.business_image_name}
                  transformation="c_fill,h_100,w_100"
                  subject="business"
                  round={50}
                />
              }
              onPress={() =>
                router.open('operatorWebView', {
                  selectedOperator: operator,
                  handleGetOperatorList: operators.refresh,
                })
              }
            />
          )}
        />
      </CollapsingHeader>
    </Screen>
  );
}
