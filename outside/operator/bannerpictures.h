#pragma once

#include "outside/operator/Company.h"

// The pictures of the banner that an administrator has uploaded stand beside the company's file.
std::filesystem::path BannerPicture(const Company& company, std::string folder);
