package com.quenzo.sendonce

import okhttp3.Interceptor
import okhttp3.Response
import okhttp3.ResponseBody.Companion.toResponseBody

/**
 * An answer of the platform that breaks off after its first lines is none: the application would get what has
 * arrived, and the status of a success. Pictures and files may come bit by bit.
 */
class WholeAnswer : Interceptor {
  override fun intercept(chain: Interceptor.Chain): Response {
    val response = chain.proceed(chain.request())
    val body = response.body ?: return response
    if (body.contentType()?.subtype != "json") return response
    return response.newBuilder().body(body.bytes().toResponseBody(body.contentType())).build()
  }
}
