#include "game/app/PopupFlow.h"

#include "game/assets/files/GenericSaveLoad.h"

namespace game {
namespace {
constexpr const char* CACHE_LISTPOPUP_SHOW = "popup_flow_queue";
}

void PopupFlow::Load() {
    const auto stored = GenericSaveLoad::LoadObjectFromFile<Waiting>(CACHE_LISTPOPUP_SHOW);
    waiting_ = stored ? *stored : Waiting();
}
void PopupFlow::Save() const { GenericSaveLoad::SaveObjectToFile(waiting_, CACHE_LISTPOPUP_SHOW); }
std::string PopupFlow::Text() const { return FileUtilities::JsonSerialize(waiting_); }

void PopupFlow::Register(ModelPopUpShowWithFlow popup) {
    const auto same = std::ranges::find(waiting_.popups, popup.flow, &ModelPopUpShowWithFlow::flow);
    if (same == waiting_.popups.end()) return waiting_.popups.push_back(std::move(popup));
    same->data = std::move(popup.data);
    same->callback = std::move(popup.callback);
}
void PopupFlow::Remove(Scenes popup) {
    std::vector<ModelPopUpShowWithFlow>& popups = waiting_.popups;
    const auto last = std::find_if(popups.rbegin(), popups.rend(), [&](const auto& one) { return one.scene == popup; });
    if (last != popups.rend()) popups.erase(std::next(last).base());
}
bool PopupFlow::Complete(StackPopUpShowFlow flow) {
    const auto found = std::ranges::find(waiting_.popups, flow, &ModelPopUpShowWithFlow::flow);
    if (found == waiting_.popups.end()) return false;
    waiting_.popups.erase(found);
    return true;
}
std::optional<ModelPopUpShowWithFlow> PopupFlow::Next() const {
    const auto first = std::ranges::min_element(waiting_.popups, {}, &ModelPopUpShowWithFlow::flow);
    return first == waiting_.popups.end() ? std::nullopt : std::optional(*first);
}

}  // namespace game
