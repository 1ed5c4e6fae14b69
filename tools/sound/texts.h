#pragma once

#include <filesystem>
#include <map>
#include <pugixml.hpp>
#include <string>
#include <vector>

// The sounds as people wrote them. What is wrong there throws with file and line.

using pugi::xml_node;
namespace fs = std::filesystem;

void Load(const std::string& path);
const std::map<std::string, xml_node>& Sounds();   // of all loaded files, by name

[[noreturn]] void Fail(xml_node n, const std::string& what);
std::vector<double> Numbers(xml_node n, const char* name, std::vector<double> otherwise);   // as many as the default has
double Number(xml_node n, const char* name, double otherwise);

xml_node Liked(xml_node sound);                           // the sound that this one is like, or none
xml_node Holder(xml_node sound, const char* attribute);   // itself, or the first in the row of those it is like
fs::file_time_type Changed(xml_node n);                   // when its text last changed, with the texts of all that it is like
