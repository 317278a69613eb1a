#include "game/social/share/SharePopUp.h"

#include <cstring>

#include "engine/base/DateTime.h"
#include "engine/base/text/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileWriter.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/player/PlayerDataModel.h"
#include "game/social/SocialHelpers.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/images/ImageFactory.h"

namespace game {
namespace {

// Tells what the picture shows and when it was saved. Any phone or computer can have a file of that name.
std::string FileNameOf(std::string title) {
    std::erase_if(title, [](unsigned char c) { return c < ' ' || c == 0x7F || std::strchr("<>:\"/\\|?*", c); });
    constexpr std::size_t kLongest = 120;
    std::size_t end = std::min(title.size(), kLongest);
    while (end < title.size() && (title[end] & 0xC0) == 0x80) --end;  // no half letters
    title = engine::Trim(title.substr(0, end), " .");
    return title + (title.empty() ? "" : " ") + engine::DateTime::Now().ToText("yyyy-MM-dd HH-mm-ss") + ".png";
}

}  // namespace

void SharePopUp::OnSet(const engine::Any& given) {
    r = given.Or(IResultShareRequest());
    texture->sprite = r.texture;
    SayName(title, r.title);
}

void SharePopUp::OnEnableFS() { StartStep(Save(r)); }  // it is saved even if this closes meanwhile

engine::Routine SharePopUp::Save(IResultShareRequest shared) {
    constexpr double kPatience = 5;  // seconds: a full disk takes no file, and never says so
    if (!shared.file) co_return;
    const std::string file = engine::TheDataFolder().PathOf("pictures/" + FileNameOf(shared.title));
    engine::TheDataFolder().Write(file, *shared.file);
    const double until = engine::TheClock().unscaledTime + kPatience;
    const auto isWritten = [&] { return !engine::TheFileWriter().Unwritten(file); };
    co_await engine::Until([&] { return isWritten() || engine::TheClock().unscaledTime > until; });
    const bool isSaved = isWritten();
    if (!isSaved) engine::TheDataFolder().Delete(file);  // once there is room again, that is for the saves
    if (r.image != shared.image) co_return;
    SayName(place, isSaved ? LocalizationData::Fill("social.saved", {{"{0}", file}})
                           : LocalizationData::Get("social.notSaved"));
}

void SharePopUp::OnAfterHide() {
    texture->sprite = nullptr;
    ImageFactory::Remove(std::exchange(r, {}).image);
    SocialPost::Instance().EndProgress();
}

}  // namespace game
