#include "engine/ui/gallery/GalleryList.h"

#include <fmt/format.h>

#include "engine/ui/Image.h"
#include "engine/ui/Style.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"

namespace engine {
namespace {

constexpr float kMore = 120;  // what an expanded cell is higher

void Write(const Entity& cell, std::string_view where, const std::string& text) {
    const Entity* e = cell.Find(where);
    if (auto* label = e ? e->GetBelow<Label>(Inactive::Include) : nullptr) label->text = text;
}
void Turn(const Entity& cell, std::string_view where, bool on) {
    if (Entity* e = cell.Find(where)) e->SetActive(on);
}

}  // namespace

void GalleryList::OnFirstFrame() {
    if (rows.empty()) return;
    auto& list = Owner().GetOrAdd<VirtualList>();
    list.made += {*this, [this](ListCell& cell) {
                      if (!cell.Owner().Find("More")) return;
                      cell.Owner().GetOrAdd<Button>().clicked += {cell, [this, &cell] { Expand(cell); }};
                  }};
    list.Show(count > 0 ? count : static_cast<int>(rows.size()), {this, &GalleryList::Fill});
}

ListCell* GalleryList::Fill(VirtualList& list, int index) {
    const auto* outer = Owner().GetAbove<ListCell>();  // lists within a list begin with different rows
    const int first = outer ? outer->Index() : 0;
    const GalleryRow& row = rows[static_cast<std::size_t>(first + index) % rows.size()];
    ListCell& cell = list.Take();
    const Entity& e = cell.Owner();
    const std::string number = summary ? fmt::format("{}  ", index + 1) : "";
    Write(e, "Title", number + row.title);
    Write(e, "Text", row.text);
    if (const Entity* cover = e.Find("Picture/Cover")) cover->Get<Image>()->sprite = row.cover;
    if (const Entity* light = e.Find("Light")) light->Get<Image>()->color = row.light;

    const bool locked = !row.price.empty();
    for (int star = 0; star < 3; ++star) {
        const std::string name = fmt::format("Marks/Star{}", star + 1);
        Turn(e, name, !locked);
        Turn(e, name + "/Lit", star < row.stars && !(row.crown && star == 0));
        Turn(e, name + "/Crown", row.crown && star == 0);
    }
    Turn(e, "Marks/Space", !locked);
    Turn(e, "Marks/Tag", !row.tag.empty());
    Write(e, "Marks/Tag", row.tag);
    if (const Entity* tag = e.Find("Marks/Tag/Text")) tag->Get<Label>()->color = row.tagColor;
    Turn(e, "Marks/Coin", locked);
    Turn(e, "Marks/Price", locked);
    Write(e, "Marks/Price", row.price);
    Turn(e, "Picture/Lock", locked);
    Turn(e, "Action", !locked);

    if (e.Find("More")) {
        const float height = cell.Natural().y;
        const bool open = expanded_.contains(index);
        RectBox::Need(e).SetHeight(open ? height + kMore : height);
        Turn(e, "More", open);
    }
    return &cell;
}

void GalleryList::Expand(ListCell& cell) {
    const bool open = !expanded_.erase(cell.Index());
    if (open) expanded_.insert(cell.Index());
    RectBox& box = RectBox::Need(cell.Owner());
    const StyleMove& move = TheStyle().Move("slide");
    SizeTo(box, {box.SizeDelta().x, cell.Natural().y + (open ? kMore : 0)}, move.seconds).SetEase(move.ease);
    Turn(cell.Owner(), "More", open);
}

void GalleryList::OnFrame() {
    if (!summary) return;
    auto* list = Owner().Get<VirtualList>();
    summary->text = fmt::format("{} rows, {} of them exist", list->Count(), list->Shown().size());
}

}  // namespace engine
