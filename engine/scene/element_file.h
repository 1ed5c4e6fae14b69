#pragma once

#include "engine/base/data/describe.h"

// Reads an XML text that people write. Throws DataError with file and line when it is broken.
Element ReadElementFile(const std::string& file, const std::string& shownName);
Element ParseElements(const std::string& xml, const std::string& shownName);
