#include "game/social/share/SharePopUp.h"

#include "engine/files/DataFolder.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/web/WebRequest.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/SocialHelpers.h"
#include "game/songs/SongTitle.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/images/ImageFactory.h"

namespace game {

void SharePopUp::OnSet(const engine::Any& given) {
    r = given.Or(IResultShareRequest());
    texture->sprite = r.texture;
    SayName(title, TitleNamed(r.title));  // a song's
    SayName(description, r.description);
    Start(Save());
}

engine::Routine SharePopUp::Save() {
    const auto picture = engine::WebRequest::Get(r.image);
    co_await picture->Send();
    if (!picture->Succeeded()) co_return;
    const std::string name = engine::DateTime::Now().ToText("yyyy-MM-dd HH-mm-ss") + ".png";
    engine::TheDataFolder().Write("pictures/" + name, picture->Text());
    place->SetText(
        LocalizationData::Fill("social.saved", {{"{0}", engine::TheDataFolder().PathOf("pictures/" + name)}}));
}

void SharePopUp::OnAfterHide() {
    texture->sprite = nullptr;
    ImageFactory::Remove(std::exchange(r, {}).image);
    SocialPost::Instance().EndProgress();
}

}  // namespace game
