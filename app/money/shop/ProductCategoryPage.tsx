/*
 * Loads the product types and tags of the shop in one go and offers each as a way into the product
 * list. Types are tiles, followed by one for everything, and tags are chips. The page keeps no
 * choice of its own: a press just opens the list with a filter and a title.
 */
import LayoutGrid from 'lucide-react-native/icons/layout-grid';
import {Card} from '../../ground/kit/Card.tsx';
import {Chips} from '../../ground/kit/Chips.tsx';
import {Loaded} from '../../ground/kit/Loaded.tsx';
import {Page} from '../../ground/kit/Page.tsx';
import {Tile} from '../../ground/kit/Tile.tsx';
import {Tiles} from '../../ground/kit/Tiles.tsx';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {shelves} from './openShop.ts';
import {TypeTile} from './TypeTile.tsx';

/**
 * Serves as the label of the last tile and as the title of the page it opens, so the two agree.
 */
const ALL = '全部吉品';

/** All kinds of goods, and what they are praised for. */
export function ProductCategoryPage() {
  return (
    <Page title="全部分类">
      <Loaded load={shelves}>
        {({productTypes, tags}) => (
          <>
            <Card title="分类">
              <Tiles>
                {productTypes.map(each => (
                  <TypeTile key={each.typeId} {...each} />
                ))}
                <Tile
                  disc
                  icon={LayoutGrid}
                  label={ALL}
                  onPress={() => void gotoCheck('ProductListPage', undefined, {title: ALL})}
                />
              </Tiles>
            </Card>
            <Card title="热门标签">
              <Chips
                names={tags.map(({tagName}) => tagName)}
                chosen={-1}
                onChoose={index => {
                  // Chips report a position, which fits because their names were made from tags in
                  // the same order. No chip is ever marked as chosen, since a press leaves the
                  // page.
                  const {tagId, tagName: title} = tags[index];
                  void gotoCheck('ProductListPage', undefined, {tagId, title});
                }}
              />
            </Card>
          </>
        )}
      </Loaded>
    </Page>
  );
}
