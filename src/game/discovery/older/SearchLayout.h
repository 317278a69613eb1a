#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "engine/ui/widgets/TextField.h"
#include "game/discovery/search/SongSearch.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

class LayoutDiscovery;
class ScrollerController;

// The search panel of the older discovery tab. It finds songs.
class SearchLayout : public engine::Component {
public:
    engine::Ref<engine::TextField> TextField;
    engine::Ref<engine::Entity> BtnClear, LayoutSearchSong, BlankLayoutPreSearch, noResults;
    engine::Ref<engine::Image> BtnRequestIcon;
    engine::Ref<ScrollerController> scrollerController;
    engine::Ref<LayoutDiscovery> layoutDiscovery;

    void OnBtnClickTextfield();
    void DoSearch(const std::string& txt);  // without the keyboard
    void OnBtnClickClearTxt();
    void OnBtnClickCancel();
    void OnRequestBtnClicked();
    void ResetState();

    DESCRIBED(SearchLayout, TextField, BtnClear, LayoutSearchSong, BlankLayoutPreSearch, noResults, BtnRequestIcon,
              scrollerController, layoutDiscovery, OnBtnClickTextfield, OnBtnClickClearTxt, OnBtnClickCancel,
              OnRequestBtnClicked)

private:
    void OnCreated() override;
    void OnDisabled() override;
    void UpdateSearchData(const std::string& txt);
    SongSearch search_;
};

}  // namespace game
