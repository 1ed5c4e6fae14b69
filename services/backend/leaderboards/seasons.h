#pragma once

#include "services/documents/documents.h"

// Seasons begin at midnight on the first day of a month or a quarter, by the clock of the boards: eight hours behind universal time.
namespace Seasons {

DateTime BeginOf(const std::string& lifeCycle, DateTime moment);           // universal, of the season that runs at that moment
ValueMap HistoryOf(const Document& board, DateTime begin, DateTime end);   // what is kept of a season that is over, besides its best players

}   // namespace Seasons
