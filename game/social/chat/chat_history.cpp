/*
 * Reads a channel's stored messages when a history is constructed, merges later ones into them,
 * and writes the whole list back as JSON on each save. SaveData stays unset until a stored list
 * has been read to its end or the first save has come, and until then GetLastUpdatedMessage
 * returns none. A channel whose name gives no path is kept in memory alone.
 */
#include "game/social/chat/chat_history.h"

#include "engine/device/files.h"
#include "engine/time/time.h"

namespace SocialServices::Chat {

namespace {

// A message without a server stamp counts as written now, so it sorts behind the dated ones, among
// the newest.
DateTime StampOf(const Value& stamp) { return stamp.Is<DateTime>() ? stamp.Get<DateTime>().ToUniversal() : Time::UtcNow(); }

}   // namespace

void ChatHistoryData::MergeMessages(const ChatMessages& newMessages, int limit) {
  if (!Messages) Messages = {};
  std::unordered_map<std::string, int> places;
  for (int i = 0; i < Messages.Count(); i++) places.try_emplace(Messages[i]->id, i);
  for (const auto& message : newMessages) {
    // A new id gets the index at which Add is about to put it. A known id keeps its place and the
    // later copy replaces the earlier one, also when both come in the same batch.
    const auto [place, isNew] = places.try_emplace(message->id, Messages.Count());
    isNew ? Messages.Add(message) : void(Messages[place->second] = message);
  }
  std::vector<std::pair<DateTime, Shared<IChatMessage>>> dated;
  for (const auto& message : Messages) dated.emplace_back(StampOf(message->createdAt), message);
  std::stable_sort(dated.begin(), dated.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
  Messages = {};
  // 53 messages with a limit of 50 start at index 3, which drops the three oldest. The inner min
  // keeps the unsigned subtraction from wrapping when there are fewer than the limit.
  for (size_t i = dated.size() - std::min(dated.size(), static_cast<size_t>(std::max(limit, 0))); i < dated.size(); i++)
    Messages.Add(dated[i].second);
}

ChatHistory::ChatHistory(const std::string& channel, const MessageFactory& factory) : Channel(channel) {
  const auto bytes = SavePath().empty() ? std::nullopt : Files::Read(SavePath());
  if (!bytes) return;
  try {
    // Filled apart from SaveData, so an entry that throws halfway leaves no partial history
    // behind.
    ChatHistoryData data{channel, {}};
    const Value kept = Json::Parse(*bytes);
    if (!kept.Is<ValueList>()) return;
    for (const Value& entry : kept.Get<ValueList>()) {
      const auto message = factory.fromDictionary(entry.Get<ValueMap>());
      const bool isPast = StampOf(message->updatedAt) <= Time::UtcNow();   // one from the future would hide all that come before its date
      if (isPast) data.Messages.Add(message);
    }
    SaveData = data;
  } catch (const std::exception&) {   // what can't be read is fetched again
  }
}

std::string ChatHistory::SavePath() const {
  // The channel becomes part of a file name, so one with a separator or ".." in it gets no path.
  const bool isPlain = !Channel.empty() && Channel.find_first_of("/\\") == std::string::npos && !Contains(Channel, "..");
  return isPlain ? "SocialServices_ChatHistory_" + Channel + ".bin" : "";
}

void ChatHistory::Save(const std::string& channel, const ChatMessages& newMessages, int limit) {
  if (!SaveData) SaveData.emplace();
  SaveData->Channel = channel;
  SaveData->MergeMessages(newMessages, limit);
  ValueList kept;
  for (const auto& message : SaveData->Messages) kept.Add(message->ToDictionary());
  if (!SavePath().empty()) (void)Files::Write(SavePath(), Json::Write(kept));   // without it the next start fetches more
}

Shared<IChatMessage> ChatHistory::GetLastUpdatedMessage() const {
  // Stays null without messages. Of several with the same stamp the first one wins.
  Shared<IChatMessage> last;
  if (!SaveData) return last;
  for (const auto& message : SaveData->Messages)
    if (!last || StampOf(message->updatedAt) > StampOf(last->updatedAt)) last = message;
  return last;
}

void ChatHistory::ClearHistory() const {
  if (!SavePath().empty()) Files::Delete(SavePath());
}

}   // namespace SocialServices::Chat
