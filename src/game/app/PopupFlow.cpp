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
    const auto same = std::ranges::find(waiting_, popup.flow, &ModelPopUpShowWithFlow::flow);
    if (same == waiting_.end()) return waiting_.push_back(std::move(popup));
    same->data = std::move(popup.data);
    same->callback = std::move(popup.callback);
}
void PopupFlow::Remove(Scenes popup) {
    const auto last =
        std::find_if(waiting_.rbegin(), waiting_.rend(), [&](const auto& one) { return one.scene == popup; });
    if (last != waiting_.rend()) waiting_.erase(std::next(last).base());
}
void PopupFlow::Complete(StackPopUpShowFlow flow) {
    const auto found = std::ranges::find(waiting_, flow, &ModelPopUpShowWithFlow::flow);
    if (found != waiting_.end()) waiting_.erase(found);
}
std::optional<ModelPopUpShowWithFlow> PopupFlow::Next() const {
    const auto first = std::ranges::min_element(waiting_, {}, &ModelPopUpShowWithFlow::flow);
    return first == waiting_.end() ? std::nullopt : std::optional(*first);
}

}  // namespace game
