# Generates content files:
# - content/Segments: binary road files, made from the descriptions in content/roads
# - content/PreloadingData: lists of everything that has to be loaded before a level, made from its plan and its roads
#
# All build folders write to the same files. To prevent conflicts, each command locks the folder of its source file. It
# doesn't lock the file, because some network drives don't support file locks.

file(MAKE_DIRECTORY content/Segments)
file(GLOB descriptions CONFIGURE_DEPENDS ${here}/content/roads/*.xml)
file(GLOB samples CONFIGURE_DEPENDS ${here}/tests/tools/roadpack/*.xml)
foreach(description ${descriptions})
  get_filename_component(name ${description} NAME_WE)
  set(road ${CMAKE_SOURCE_DIR}/content/Segments/${name}.bytes)
  add_custom_command(OUTPUT ${road}
                     COMMAND flock ${CMAKE_SOURCE_DIR}/content/roads $<TARGET_FILE:roadpack> pack ${description} ${road}
                     DEPENDS roadpack ${description} VERBATIM)
  list(APPEND roads ${road})
endforeach()
add_custom_target(roads ALL DEPENDS ${roads})
add_dependencies(runner roads)

set(plans ${CMAKE_SOURCE_DIR}/content/Road/GroundManager.xml)
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${plans})
file(STRINGS ${plans} levels REGEX "<object name=\"Level[0-9]+\"")
list(TRANSFORM levels REPLACE ".*\"(Level[0-9]+)\".*" "\\1")
list(TRANSFORM levels REPLACE "(.+)" "${CMAKE_SOURCE_DIR}/content/PreloadingData/\\1.xml" OUTPUT_VARIABLE tables)
add_custom_command(OUTPUT ${tables}
                   COMMAND flock content/Road tools/make_preloading.sh $<TARGET_FILE:runner> ${levels}
                   DEPENDS runner ${roads} ${plans} content/Road/TrackMaterials.xml tools/make_preloading.sh
                   WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Writing the preloading tables" VERBATIM)
add_custom_target(preloading ALL DEPENDS ${tables})

add_test(NAME roads COMMAND roadpack check ${descriptions} ${samples})
# The first line of each of these files is the error message that is expected for it.
file(GLOB refused CONFIGURE_DEPENDS ${here}/tests/tools/roadpack/refused/*.xml)
foreach(description ${refused})
  get_filename_component(name ${description} NAME_WE)
  file(STRINGS ${description} reason LIMIT_COUNT 1)
  string(REGEX REPLACE "<!-- (.*) -->" "\\1" reason ${reason})
  string(REPLACE "+" "[+]" reason ${reason})
  add_test(NAME refused_road_${name} COMMAND roadpack check ${description})
  set_tests_properties(refused_road_${name} PROPERTIES PASS_REGULAR_EXPRESSION ${reason})
endforeach()
add_test(NAME damaged_roads COMMAND roadpack fuzz 100000 1 ${descriptions} ${samples})
