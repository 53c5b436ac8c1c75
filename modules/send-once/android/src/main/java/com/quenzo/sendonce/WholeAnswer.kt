package com.quenzo.sendonce

import okhttp3.Interceptor
import okhttp3.Response
import okhttp3.ResponseBody.Companion.toResponseBody

/**
 * Reads a JSON response completely, so that the request fails if the response breaks off. Otherwise the
 * application would get a part of it with a success status. Other responses, such as pictures, are streamed.
 */
class WholeAnswer : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    val response = chain.proceed(chain.request())
    val body = response.body ?: return response
    if (body.contentType()?.subtype != "json") return response
    return response.newBuilder().body(body.bytes().toResponseBody(body.contentType())).build()
  }
}
