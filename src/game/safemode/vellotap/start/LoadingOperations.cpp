#include "game/safemode/vellotap/start/LoadingOperations.h"

#include "engine/web/WebRequest.h"
#include "game/safemode/vellotap/data/SongListManager.h"
#include "game/safemode/vellotap/services/RemoteConfig.h"

namespace game::vellotap {

engine::Task<> CsvTsvLoader::LoadAsync(engine::CancelToken token) {
    _isReady = false;
    const engine::WebRequestRef request = engine::WebRequest::Get(RemoteData::Instance().urlTSV);
    request->Send();
    while (!request->Done()) co_await engine::NextFrame();
    if (!request->Succeeded()) co_return;
    SongListManager::SetTSV(request->Text());
    _isReady = true;
}
void CsvTsvLoader::OnComplete() { engine::Log("[CsvTsvLoader] CSV file loaded."); }
void CsvTsvLoader::OnError(const std::exception& error) {
    engine::LogError(std::string("[CsvTsvLoader] Error: ") + error.what());
}

engine::Task<> RemoteConfigLoader::LoadAsync(engine::CancelToken token) {
    _done = false;
    _done = co_await RemoteConfig::SetInstance().LoadAsync(token);
}
void RemoteConfigLoader::OnComplete() { engine::Log("OnComplete"); }
void RemoteConfigLoader::OnError(const std::exception& error) {
    engine::LogError(std::string("OnError: ") + error.what());
}

}  // namespace game::vellotap
