/*
 * Writes the channel SDK's events to the log and does nothing else with them.
 */
#include "game/services/channel/SDKCallback.h"

#include "game/common/log/Log.h"

namespace game {

REGISTER(GRewardItem)

void DefaultSDKCallback::OnMailCountChanged(int count) { Log::d("OnMailCountChanged:" + std::to_string(count)); }
void DefaultSDKCallback::UseUIMode(int modeId) { Log::d("UseUIMode:" + std::to_string(modeId)); }
// The parsed items are ignored and only the raw text is logged, so no goods are granted here.
void DefaultSDKCallback::OnGotServerData(const std::string& data, const std::vector<GRewardItem>&) {
  Log::d("OnGotServerData:" + data);
}
void DefaultSDKCallback::JumpPage(const std::string& data) { Log::d("JumpPage:" + data); }
void DefaultSDKCallback::ShowTips(const std::string& tip) { Log::e("ShowTips:" + tip); }

}  // namespace game
