#include "game/safemode/tabbyfray/assets/UWQResMgr.h"

#include "engine/draw/Texture.h"
#include "game/assets/bundles/AssetBundle.h"

namespace game::tabbyfray {

void UWQResMgr::Read(const engine::WebRequest& answer, std::string& to) { to = answer.Text(); }
void UWQResMgr::Read(const engine::WebRequest& answer, Bytes& to) {
    to.assign(answer.Bytes().begin(), answer.Bytes().end());
}
void UWQResMgr::Read(const engine::WebRequest& answer, Bundle& to) { to = AssetBundle::Open(answer.Text()); }
void UWQResMgr::Read(const engine::WebRequest& answer, engine::Ref<engine::Texture>& to) { to = answer.AsTexture(); }

}  // namespace game::tabbyfray
